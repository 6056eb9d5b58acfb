import { useEffect } from 'react';
import { View } from 'react-native';

import type { Gathering } from '@/contracts/gathering';
import type { Guest } from '@/contracts/guest';
import type { Locale } from '@/contracts/locales';
import { cancel } from '@/gatherings/copy/cancel';
import { journeyCopy } from '@/gatherings/copy/journey';
import { fillOne, joinParts } from '@/gatherings/copy/words';
import { party } from '@/gatherings/rules/counts';
import { type ReplyForm, replyOf } from '@/gatherings/rules/reply-form';
import { addToReply, replaceReply } from '@/gatherings/rules/second-reply';
import { Dialog } from '@/packages/ui/Dialog';
import { Action, Heading } from '@/packages/ui/kit';
import { joinNames, shownName } from '@/packages/ui/names';
import { QuietAction } from '@/packages/ui/QuietAction';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { moveFocusInto } from '@/platform/kept-focus';

type WhoseReplyProps = {
  lang: Locale;
  event: Gathering;
  /** The reply that would be lost. */
  saved: Guest;
  /** The reply under another person's name. */
  form: ReplyForm;
  visible: boolean;
  onSave: (form: ReplyForm) => void;
  /** Called if the first reply is to stay as it is. */
  onKeep: () => void;
  onClose: () => void;
};

function peopleOf(form: ReplyForm): number {
  const { adults, kids } = replyOf(form);
  return adults + kids;
}

/** Asks whom a reply is for, since a second one from the same phone would replace the first. */
export function WhoseReply(props: WhoseReplyProps) {
  const { lang, event, saved, form, visible, onSave, onKeep, onClose } = props;
  const words = journeyCopy[lang];
  const [first, second] = [saved.name, form.name.trim()];
  const [shownFirst, shownSecond] = [first, second].map((name) => shownName(name, lang));
  // The form changes with each letter that the user types, long before there is a question.
  const both = visible ? addToReply(saved, form, joinNames([first, second], lang)) : null;
  const people = both && both.status !== 'no' ? peopleOf(both) : 0;
  useTapGuard('harm', visible);
  // One Enter too many then answers nothing.
  useEffect(() => {
    if (visible) moveFocusInto('no-answer');
  }, [visible]);
  return (
    <Dialog name={words.whoseReply} onClose={onClose} scrolls visible={visible}>
      <Heading lang={lang} small>
        {words.whoseReply}
      </Heading>
      <Action lang={lang} onPress={() => (both ? onSave(both) : onKeep())} secondary>
        {both
          ? joinParts(`${shownFirst} + ${shownSecond}`, party(words, { adults: people, kids: 0 }))
          : fillOne(words.asBefore, 'name', shownFirst!)}
      </Action>
      <Action lang={lang} onPress={() => onSave(replaceReply(saved, form, event))} secondary>
        {fillOne(fillOne(words.insteadOf, 'first', shownFirst!), 'second', shownSecond!)}
      </Action>
      <View id="no-answer">
        <QuietAction lang={lang} onPress={onClose}>
          {cancel[lang]}
        </QuietAction>
      </View>
    </Dialog>
  );
}
