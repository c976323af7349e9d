import { PowerBI } from '@/components/kit';
import type { PowerBIProps } from '@/quarl/platform/viewProps';

/** A report fills its room, whatever the node's style. */
export const PowerBIView = ({ accessToken, embedUrl, id }: PowerBIProps) => (
  <PowerBI accessToken={accessToken} embedUrl={embedUrl} id={id} />
);
