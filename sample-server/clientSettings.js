const { createHash } = require('node:crypto');
const fs = require('node:fs');

/** The build settings of a client that asks the sample server at `url` for everything. */
function clientSettings(url) {
  const reportLibrary = fs.readFileSync(require.resolve('./reportLibrary.js'));
  return {
    EXPO_PUBLIC_DIALOG_SERVER_URL: url,
    EXPO_PUBLIC_MAP_SERVICES_URL: url,
    EXPO_PUBLIC_REPORT_LIBRARY_URL: `${url}/reportLibrary.js`,
    EXPO_PUBLIC_REPORT_LIBRARY_INTEGRITY: `sha384-${createHash('sha384').update(reportLibrary).digest('base64')}`,
  };
}

module.exports = { clientSettings };
