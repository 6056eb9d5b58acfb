// The bundler writes environment variables into the app when it is built; tests read them here.
exports.env = process.env;
