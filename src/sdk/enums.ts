// The enumerations of texts are plain objects, so that their members fit the literal types of the wire.

export const DialogModeEnum = {
  COPY: 'COPY',
  CREATE: 'CREATE',
  READ: 'READ',
  UPDATE: 'UPDATE',
  DESTROYED: 'DESTROYED',
  DELETE: 'DELETE',
  LIST: 'LIST',
} as const;
/**
 * Type and constant share a name, so one import serves both as a value and as the union 'COPY' |
 * 'CREATE' and so on.
 */
export type DialogModeEnum = ValueOf<typeof DialogModeEnum>;

/**
 * Here the texts differ from the keys: NOT_EQUAL stands for 'Not Equal', with a space.
 */
export const FilterOperatorEnum = {
  EQUAL: 'Equal',
  NOT_EQUAL: 'Not Equal',
  GREATER_THAN: 'Greater Than',
  LESS_THAN: 'Less Than',
  CONTAINS: 'Contains',
  STARTS_WITH: 'Starts With',
  ENDS_WITH: 'Ends With',
} as const;
export type FilterOperatorEnum = ValueOf<typeof FilterOperatorEnum>;

/**
 * ServiceResponse compares an error's `code` with NO_SESSION to decide whether to report a logout.
 */
export const DialogMessageCode = {
  DEFAULT: 'DEFAULT',
  CHANGEPASSWORD: 'CHANGEPASSWORD',
  NO_SESSION: 'NO_SESSION',
} as const;
export type DialogMessageCode = ValueOf<typeof DialogMessageCode>;

export const ActionIdsEnum = {
  SEARCH_ACTION_ID: '#search',
  CALCULATE_STATISTICS_ACTION_ID: 'columnStatistics',
} as const;
export type ActionIdsEnum = ValueOf<typeof ActionIdsEnum>;

export const QueryDirectionEnum = { FORWARD: 'FORWARD', BACKWARD: 'BACKWARD' } as const;
export type QueryDirectionEnum = ValueOf<typeof QueryDirectionEnum>;

export const SortDirectionEnum = { ASC: 'ASC', DESC: 'DESC' } as const;
export type SortDirectionEnum = ValueOf<typeof SortDirectionEnum>;

export const ViewModeEnum = { READ: 'READ', WRITE: 'WRITE' } as const;
export type ViewModeEnum = ValueOf<typeof ViewModeEnum>;

export const ViewStyle = { DATA: 'DATA', HEADER: 'HEADER', FOOTER: 'FOOTER' } as const;
export type ViewStyle = ValueOf<typeof ViewStyle>;

export enum StatusType {
  NETWORK,
  OFFLINE,
  GENERAL,
}

export enum ClientEventType {
  OFFLINE,
  ONLINE,
  MESSAGE,
  MESSAGEWITHCANCELOPTION,
}

/**
 * The numbers rise from ERROR, 0, to TRACE, 4, so levels can be compared by size. A member put in
 * between shifts those after it.
 */
export enum LogLevel {
  ERROR,
  WARN,
  INFO,
  DEBUG,
  TRACE,
}

/**
 * Gives the union of a table's values. Without `as const` on the table it would widen to plain
 * string.
 */
type ValueOf<Table> = Table[keyof Table];
