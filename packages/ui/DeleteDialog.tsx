import { type PropsWithChildren, useEffect } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { moveFocusInto } from '@/platform/kept-focus';

import { Dialog } from './Dialog';
import { Action, Heading } from './kit';
import type { IconName } from './pictures';
import { QuietAction } from './QuietAction';
import { useTapGuard } from './use-tap-guard';

type DeleteDialogProps = PropsWithChildren<{
  lang: Locale;
  visible: boolean;
  /** The question, as a heading. What else the user should know stands below it. */
  question: string;
  confirm: string;
  cancel: string;
  icon?: IconName;
  /** Whether nothing can be deleted now, because the last request is still under way. */
  busy: boolean;
  /** Called after `onClose`, if the user confirms. */
  onConfirm: () => void;
  onClose: () => void;
  /** The test ID of the button that confirms. */
  testID?: string;
}>;

/** Asks the user before something is deleted or ended for good. */
export function DeleteDialog(props: DeleteDialogProps) {
  const { lang, visible, question, confirm, cancel, icon, busy, testID } = props;
  const { onConfirm, onClose } = props;
  useTapGuard('harm', visible);
  // One Enter too many then deletes nothing.
  useEffect(() => {
    if (visible) moveFocusInto('delete-nothing');
  }, [visible]);
  const confirmed = () => {
    onClose();
    onConfirm();
  };
  return (
    <Dialog name={question} onClose={onClose} scrolls visible={visible}>
      <Heading lang={lang} small>
        {question}
      </Heading>
      {props.children}
      <QuietAction
        deletes
        disabled={busy}
        icon={icon}
        lang={lang}
        onPress={confirmed}
        testID={testID}
      >
        {confirm}
      </QuietAction>
      <View id="delete-nothing">
        <Action lang={lang} onPress={onClose} secondary>
          {cancel}
        </Action>
      </View>
    </Dialog>
  );
}
