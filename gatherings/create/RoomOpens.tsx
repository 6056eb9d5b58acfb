/*
 * Renders the panel for an online gathering's room: a choice of opening times above a list of
 * world clocks. Nothing is stored here. A choice goes up through `onEdit`, and `roomOpensOf`
 * supplies the default while the draft has no opening time, so the choices get a value from the
 * start.
 */
import { StyleSheet, View } from 'react-native';

import { ROOM_OPENS_MINUTES } from '@/contracts/gathering';
import { onlineRoomCopy } from '@/gatherings/copy/online-room';
import { fillOne } from '@/gatherings/copy/words';
import { Choices } from '@/packages/ui/Choices';
import { Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { roomOpensOf } from './draft';
import type { StepProps } from './step-props';
import { wizardStyles } from './styles';
import { worldClocks } from './texts';

/**
 * Lets the host choose when the room of an online gathering opens, and shows the start in other
 * time zones.
 */
export function RoomOpens({ lang, busy, draft, onEdit }: StepProps) {
  // `hour` is a finished text for 60 minutes, while `minutes` has a place for the number: 30 is
  // filled in as `n`, 60 shows `hour` instead.
  const { opensBefore, hour, minutes } = onlineRoomCopy[lang];
  return (
    <Panel>
      <Heading lang={lang} small>
        {opensBefore}
      </Heading>
      <Choices
        disabled={busy}
        label={opensBefore}
        lang={lang}
        name={(before) => (before === 60 ? hour : fillOne(minutes, 'n', before))}
        onChange={(roomOpensMinutes) => onEdit({ roomOpensMinutes })}
        options={ROOM_OPENS_MINUTES}
        value={roomOpensOf(draft)}
      />
      {worldClocks(lang, draft).map(({ name, time }) => (
        <View key={name} style={[ui.row, lineStyle(lang)]}>
          <View style={wizardStyles.rest}>
            <Paragraph lang={lang}>{name}</Paragraph>
          </View>
          <Text style={styles.time}>{time}</Text>
        </View>
      ))}
    </Panel>
  );
}

/**
 * Tabular digits share one width, which keeps the times even from row to row.
 */
const styles = StyleSheet.create({
  time: {
    fontFamily: fonts.label,
    fontSize: 15,
    lineHeight: 23,
    color: palette.cream,
    fontVariant: ['tabular-nums'],
  },
});
