/** Names used by the 3D viewer's views. */
export const viz = {
  propertyExceptions: { cameraLocks: 'cameraLocks' },
  uiStorage: {
    IsViewerLoaded: 'IsViewerLoaded',
    ViewSizeHW: 'ViewSizeHW',
    IsLibraryLoaded: 'IsLibraryLoaded',
    SelectedGraphicIds: 'SelectedGraphicIds',
    GraphicPropertyObject: 'PropertyObject',
  },
  redirectionPropSetter: { GraphicIdProp: 'GRAPHIC_ID_PROP' },
} as const;
