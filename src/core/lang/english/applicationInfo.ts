export const applicationInfo = {
  ClientReleaseVersion: 'Client Version',
  ClientSemanticVersion: 'Client Semantic Version',
  DialogServerVersion: 'Dialog Server Version',
  CloudServerVersion: 'Cloud Server Version',
  TenantId: 'Tenant Id',
  UserId: 'User Id',
};
