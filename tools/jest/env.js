// What the bundler reads at build time, tests read from the environment.
exports.env = process.env;
