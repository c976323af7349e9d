/** What our maps need of the library's style sheet. Importing that sheet would put it into the start page. */
export const browserMapRules = `
.leaflet-container { overflow: hidden; touch-action: none; cursor: grab; outline-offset: -2px;
  -webkit-tap-highlight-color: transparent; -webkit-touch-callout: none; user-select: none; -webkit-user-select: none; }
.leaflet-pane, .leaflet-tile, .leaflet-marker-icon, .leaflet-tile-container, .leaflet-pane > svg, .leaflet-layer {
  position: absolute; left: 0; top: 0; }
.leaflet-tile, .leaflet-pane > svg { pointer-events: none; }
.leaflet-tile { visibility: hidden; }
.leaflet-tile-loaded { visibility: inherit; }
.leaflet-zoom-animated { transform-origin: 0 0; }
.leaflet-zoom-box { box-sizing: border-box; z-index: 800; border: 2px dotted #38f; }
.leaflet-tile-pane { z-index: 200; }
.leaflet-map-pane, .leaflet-overlay-pane { z-index: 400; }
.leaflet-marker-pane { z-index: 600; }
.leaflet-popup-pane { z-index: 700; }
.leaflet-popup { position: absolute; padding-bottom: 10px; cursor: pointer; filter: drop-shadow(0 2px 5px #0006); }
.leaflet-popup-content-wrapper { padding: 8px; border-radius: 10px; background: #fff; }
.leaflet-popup-tip { position: absolute; left: 50%; bottom: 1px; margin-left: -10px;
  border: 10px solid transparent; border-top-color: #fff; border-bottom: 0; }
.map-marker { position: absolute; left: 0; bottom: 0; transform: translateX(-50%); padding: 4px 8px 0; border: 0;
  background: none; cursor: pointer; }
`;
