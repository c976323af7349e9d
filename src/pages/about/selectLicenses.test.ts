import { selectLicenses } from './selectLicenses';

test('lists the direct dependencies, each at exactly the version that the manifest names', () => {
  const table = {
    '@scope/named@1.0.0': { name: '@scope/named', version: '1.0.0' },
    'indirect@1.0.0': { name: 'indirect', version: '1.0.0' },
    'ranged@1.0.0': { name: 'ranged', version: '1.0.0' },
    'twice@1.0.0': { name: 'twice', version: '1.0.0' },
    'twice@2.0.0': { name: 'twice', version: '2.0.0' },
  };
  const dependencies = { twice: '2.0.0', ranged: '^1.0.0', '@scope/named': '1.0.0' };
  expect(selectLicenses(table, dependencies)).toEqual([table['@scope/named@1.0.0'], table['twice@2.0.0']]);
});
