export const settings = {
  title: 'Settings',
  tenantIdLabel: 'Tenant ID',
  useOauthLabel: 'Use OAuth For Login',
  serverURLLabel: 'ServerUrl',
  useDebugServerLabel: 'Use Debug Server',
};
