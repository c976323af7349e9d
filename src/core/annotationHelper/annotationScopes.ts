/** `allList` takes the text styles of record and property, but the background of the property only. */
export type AnnotationScope = 'all' | 'allList' | 'none';

export const annotationScopes = {
  all: 'all',
  allList: 'allList',
  none: 'none',
  isAll: (scope?: AnnotationScope) => scope === 'all',
  isAllList: (scope?: AnnotationScope) => scope === 'allList',
  isNone: (scope?: AnnotationScope) => scope === 'none',
} as const;
