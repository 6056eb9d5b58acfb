// Stands in for each picture or sound, which the bundler turns into a number, too.
module.exports = 1;
