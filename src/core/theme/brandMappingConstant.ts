/** Which theme key each member of a tenant's branding sets, before and after the login. */
export const brandMappingConstant = {
  loginBranding: {
    backgroundColor: 'loginBackgroundColor',
    backgroundURL: 'loginBackgroundImage',
    bottomLogoURL: 'appLogo',
    topLogoURL: 'appTopLogo',
  },
  loggedInBranding: {
    backgroundColor: 'workbenchLauncherBackgroundColor',
    backgroundURL: 'pageBackgroundImage',
    bottomLogoURL: 'appLogo',
    topLogoURL: 'appTopLogo',
  },
};
