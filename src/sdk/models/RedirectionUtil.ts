import { TypeNames } from '@/sdk/TypeNames';
import type { DialogRedirection, Redirection } from './Redirection';
import { hasTag, tagOf } from './tagOf';

const redirectionTags = new Set<string | undefined>([
  TypeNames.DialogRedirectionTypeName,
  TypeNames.WebRedirectionTypeName,
  TypeNames.ContentRedirectionTypeName,
  TypeNames.WorkbenchRedirectionTypeName,
  TypeNames.NullRedirectionTypeName,
]);

export const RedirectionUtil = {
  isRedirection: (value: unknown): value is Redirection => redirectionTags.has(tagOf(value)),
  isDialogRedirection: hasTag<DialogRedirection>(TypeNames.DialogRedirectionTypeName),
};
