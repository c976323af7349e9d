export const gps = {
  locating: 'Locating',
  locationPromptHeading: 'Device current location permission',
  locationDisplayText: 'Allow app to get your current location',
  locationService: 'Location Service',
  locationPermissionDenied: 'Location permission denied.',
};
