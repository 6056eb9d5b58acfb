// A picture or a sound is a number to the bundler, too.
module.exports = 1;
