// Stands in for the library that embeds a report: it shows the configuration that it is given.
window.powerbi = {
  embed(container, configuration) {
    const heading = Object.assign(document.createElement('h2'), { textContent: `Report ${configuration.id}` });
    const text = Object.assign(document.createElement('pre'), { textContent: JSON.stringify(configuration, null, 2) });
    container.style.cssText = 'box-sizing: border-box; padding: 0 16px; overflow: auto; font-family: sans-serif';
    container.append(heading, text);
  },
};
