import { TypeNames } from '@/sdk/TypeNames';

/** Whether the server has a record or a list to read for a dialog with this view. A form has only its children. */
export const hasData = ({ type }: { type: string }) =>
  type !== TypeNames.FormTypeName && type !== TypeNames.PowerBITypeName;
