/** All that runs in a report's page. The build of the site reads it too: its policy lets nothing else run there. */
module.exports = {
  libraryUrl:
    process.env.EXPO_PUBLIC_REPORT_LIBRARY_URL ||
    'https://cdn.jsdelivr.net/npm/powerbi-client@2.7.5/dist/powerbi.min.js',
  libraryIntegrity:
    process.env.EXPO_PUBLIC_REPORT_LIBRARY_INTEGRITY ||
    'sha384-peBB6PH+majocwWgHcX8cJ93Qsn7huFKsvCIEnAY5UAL33MBhcTb+ZOUIlo/LRzK',
  embedScript: `
var container = document.getElementById('reportContainer');
if (window.powerbi) powerbi.embed(container, JSON.parse(document.getElementById('configuration').textContent));
else Object.assign(container, { className: 'notice', textContent: 'The report could not be loaded.' });
`,
};
