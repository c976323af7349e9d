/*
 * Asks for the offline password in two fields and writes it only when both agree and it is not
 * blank. The first field edits the details store directly, while the second lives in this
 * component and serves the comparison alone. Both the frame and the keyboard's submit key lead to
 * the same commit, which holds the check.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TextFieldHandle } from '@/components/kit';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { constants, pageController, serviceFactory } from '@/core/zucore';
import { applyChange, DetailsFrame, EditField, textOf } from '@/pages/ruk/shared/details';
import { productPage, useRecord } from '@/pages/ruk/shared/productPage';
import type { OfflinePasswordFormStore } from '@/pages/ruk/stores';
import { PageText } from '@/pages/ruk/shared/PageText';

/** Takes the password with which the user logs in without a network, twice. */
export const OfflinePasswordPage = productPage(
  ({ detailsStore }: OfflinePasswordFormStore) => ({ detailsStore }),
  function OfflinePasswordPage({ dialogStore, detailsStore, uiStore, onTransition, onError }) {
    const [retypePassword, setRetypePassword] = useState('');
    const retypeField = useRef<TextFieldHandle>(null);
    useRecord(detailsStore, onError);

    // Writing and editing act on the details record, so it takes the place of the dialog store
    // here. The form's own store is still needed below, for the title.
    const page = { dialogStore: detailsStore, uiStore, onTransition, onError };
    // Undefined as long as the record has no such property or value. It then differs from the
    // empty second field, so nothing can be written before the record is there.
    const password = detailsStore.getProperty('P_PASSWORD')?.value as string | undefined;
    // Blanks at the end are not written, so blanks alone would be no password.
    const isBlank = password?.trim() === '';
    // An exact comparison: "abc " and "abc" differ, although blanks at the end are not written.
    // Two equal fields of blanks pass here and are stopped by the check for blanks.
    const isSame = password === retypePassword;
    // Does nothing when a check fails, as the complaints under the fields already give the reason.
    const commit = () => {
      if (isSame && !isBlank) void pageController.performWrite(page);
    };

    const { loading, password: texts } = serviceFactory.lang.ruk;
    // The title belongs to the form, hence the id of the form's store and not of the details. The
    // layout effect sets it before the page is painted.
    const formId = dialogStore.dialog.id;
    useLayoutEffect(
      () => uiStore.setValueForUIObject(formId, constants.ui.DIALOG_PAGE_TITLE, texts.password, false),
      [uiStore, formId, texts.password],
    );

    const looks = briefcaseStyles().briefcaseOfflineInfoPrompt;
    // Both complaints can show at once, for example with an empty password and "x" typed below.
    // The role lets screen readers announce them.
    const complaint = (text: string) => (
      <PageText role="alert" style={[looks.errorText, styles.line]}>
        {text}
      </PageText>
    );
    return (
      <View style={looks.outerView}>
        <DetailsFrame page={page} onCommit={commit}>
          <View style={looks.innerView}>
            <View style={looks.instructionBox}>
              <PageText style={looks.instructionText}>{texts.instruction}</PageText>
            </View>
            <PageText style={styles.line}>{texts.userName + (textOf(detailsStore, 'P_USERID') ?? loading)}</PageText>
            <EditField
              secureTextEntry
              placeholder={texts.password}
              returnKeyType="next"
              value={password}
              onChangeText={(changed) => applyChange(detailsStore, { prop: 'P_PASSWORD', changed }, onError)}
              onSubmitEditing={() => retypeField.current?.setFocus()}
            />
            <EditField
              ref={retypeField}
              secureTextEntry
              placeholder={texts.retypePassword}
              value={retypePassword}
              onChangeText={setRetypePassword}
              onSubmitEditing={commit}
            />
            {isBlank && complaint(texts.blank)}
            {!isSame && complaint(texts.different)}
          </View>
        </DetailsFrame>
      </View>
    );
  },
);

const styles = StyleSheet.create({ line: { marginHorizontal: 13, marginBottom: 6 } });
