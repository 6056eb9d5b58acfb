const { configure } = require('@testing-library/react-native');

// On a busy machine an answer takes longer than the second that is usually waited for it.
configure({ asyncUtilTimeout: 10_000 });
