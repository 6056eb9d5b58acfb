const { setDefaultAutoSelectFamilyAttemptTimeout } = require('node:net');

// How long each address of another service may take to connect. Node.js allows 250 ms, but a lost
// packet is only sent again after a second. Then just the IPv6 address would be left, which many
// machines cannot reach. Where IPv6 leads nowhere, each connection waits this long for it.
setDefaultAutoSelectFamilyAttemptTimeout(2000);
