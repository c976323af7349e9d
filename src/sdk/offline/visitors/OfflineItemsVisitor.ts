import { RecordVisitor } from '@/sdk/visitors';

/** One work item of a list. */
export class OfflineItemsVisitor extends RecordVisitor {
  static readonly BRIEFCASE_PROPERTY_NAME = 'briefcase';
  static readonly CLASSIFICATION_PROPERTY_NAME = 'Classification';
  static readonly CONFIG_PROPERTY_NAME = 'Config';
  static readonly CONTRACT_PROPERTY_NAME = 'Contract';
  static readonly CREATION_DATE_PROPERTY_NAME = 'Creation_Date';
  static readonly CREATION_USER_PROPERTY_NAME = 'Creation_User';
  static readonly DESCRIPTION_PROPERTY_NAME = 'Description';
  static readonly DISCIPLINES_PROPERTY_NAME = 'Disciplines';
  static readonly ID_PROPERTY_NAME = 'Id';
  static readonly LAST_UPDATE_DATE_PROPERTY_NAME = 'Last_Update_Date';
  static readonly NAME_PROPERTY_NAME = 'Name';
  static readonly ORGANIZATIONS_GROUP_PROPERTY_NAME = 'Organizations';
  static readonly OWNING_GROUP_PROPERTY_NAME = 'Owning_Group';
  static readonly UID_PROPERTY_NAME = 'UID';

  visitName() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.NAME_PROPERTY_NAME);
  }

  // For documents and products that build on this; nothing here calls these.

  visitBriefcase() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.BRIEFCASE_PROPERTY_NAME);
  }

  visitClassification() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.CLASSIFICATION_PROPERTY_NAME);
  }

  visitConfig() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.CONFIG_PROPERTY_NAME);
  }

  visitContract() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.CONTRACT_PROPERTY_NAME);
  }

  visitCreationDate() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.CREATION_DATE_PROPERTY_NAME);
  }

  visitCreationUser() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.CREATION_USER_PROPERTY_NAME);
  }

  visitDescription() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.DESCRIPTION_PROPERTY_NAME);
  }

  visitDisciplines() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.DISCIPLINES_PROPERTY_NAME);
  }

  visitId() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.ID_PROPERTY_NAME);
  }

  visitLastUpdateDate() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.LAST_UPDATE_DATE_PROPERTY_NAME);
  }

  visitOrganizationsGroup() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.ORGANIZATIONS_GROUP_PROPERTY_NAME);
  }

  visitOwningGroup() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.OWNING_GROUP_PROPERTY_NAME);
  }

  visitUid() {
    return this.visitPropertyValueAt(OfflineItemsVisitor.UID_PROPERTY_NAME);
  }
}
