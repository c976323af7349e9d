const DEFAULT_CAPACITY = 2;

const capacities = new Map([
  ['THREE_ONE_LEFT', 3],
  ['THREE_ONE_OVER', 3],
  ['THREE_ONE_RIGHT', 3],
  ['THREE_ONE_UNDER', 3],
  ['H(V(1,2),1)', 3],
  ['H(2,V(*))', 3],
  ['FOUR_BOX_SQUARE', 4],
  ['H(2,2)', 4],
]);

/** How many child views a grid layout shows. */
export const capacityOf = (layoutName: string) => capacities.get(layoutName) ?? DEFAULT_CAPACITY;
