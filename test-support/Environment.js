const { testEnvironment } = require('jest-expo/jest-preset');

// Node takes apart all that a worker holds before it ends. That takes about the half second after which Jest kills it,
// and warns of a leak.
if (process.connected) process.once('exit', (code) => process.reallyExit(code));

module.exports = require(testEnvironment);
