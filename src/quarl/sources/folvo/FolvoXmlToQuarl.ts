import { type ParseXml, parseXml } from '@/core/services/parseXml';
import { prettyXmlParseError } from '@/core/utilities/prettyXmlParseError';
import { readXml } from '@/core/xml/readXml';
import { withoutUndefined } from '@/device/basics';
import type { QuarlTree } from '@/quarl/document/types';
import { messageOf } from '@/sdk';
import { FolvoElement } from './FolvoElement';
import { convertForm } from './layout/convertForm';

let isPUM = false;

/** Makes one Quarl document from a form of the forms designer. */
export class FolvoXmlToQuarl {
  static xmlParser: ParseXml = parseXml;

  static setClientIsPUM(flag: boolean) {
    isPUM = flag;
  }

  quarl?: QuarlTree;
  errorString?: string;

  /** Sets `quarl` or `errorString`; a blank markup sets neither. A form has no lesser issues to call back with. */
  perform(markup: string, viewId: string, _errorCallback?: (issues: string) => void) {
    try {
      const { root, error } = readXml(markup, FolvoXmlToQuarl.xmlParser);
      if (error) {
        this.errorString = `Error parsing Folvo Forms XML.\n${prettyXmlParseError(markup, error)}\nThe offending line may be before or after this line.`;
      } else if (root) {
        this.quarl = withoutUndefined(convertForm(new FolvoElement(root), viewId, isPUM));
      }
    } catch (failure) {
      const stack = failure instanceof Error && failure.stack ? `\n\n${failure.stack}` : '';
      this.errorString = `Error converting Folvo Forms XML to QUARL: ${messageOf(failure) || String(failure)}${stack}`;
    }
  }
}
