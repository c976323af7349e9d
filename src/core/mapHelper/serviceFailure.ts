/**
 * Holds the status fields common to the service's answers and the function that turns them into a
 * failure text.
 */
export interface ServiceAnswer {
  status?: string;
  error_message?: string;
}

export const serviceFailure = ({ status, error_message: message = '' }: ServiceAnswer) =>
  `zucore::mapHelper: Status: ${status} \r\n Message: ${message}`;
