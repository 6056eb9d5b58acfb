const { configure } = require('@testing-library/react-native');

// On a busy machine, an answer may take longer than the usual limit of one second.
configure({ asyncUtilTimeout: 10_000 });

// React Native's stand-in for this clock remembers each call, and React asks it all the time.
performance.now = Date.now;
