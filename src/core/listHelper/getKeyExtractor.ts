export const getKeyExtractor = <Id>(record: { id: Id }) => record.id;
