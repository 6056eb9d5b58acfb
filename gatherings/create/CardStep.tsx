/*
 * Shows the filled-in draft once more before it is sent: the invitation as a picture, and next to
 * it lines for the occasion, the time and the place. Helpers read these texts from the draft, and
 * nothing here changes it. The frame for the picture is laid out empty, its measured width is
 * stored, and only then is the poster drawn in it.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { gatheringLink } from '@/contracts/links';
import { Poster } from '@/games/share/Poster';
import { joinParts } from '@/gatherings/copy/words';
import { Note, Panel, Paragraph } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { SideBySide } from '@/packages/ui/SideBySide';
import { settings } from '@/platform/settings';

import { createStepsCopy } from './copy';
import { IconLine } from './IconLine';
import type { StepProps } from './step-props';
import { cityText, countdownText, occasionText, startOf, whenInText, whereText } from './texts';

/**
 * `now` comes from the parent, so the countdown moves on with the parent's clock. `onEdit` is not
 * among these props, because this step only shows the draft.
 */
type CardStepProps = Pick<StepProps, 'lang' | 'draft'> & { now: number };

export function CardStep({ lang, draft, now }: CardStepProps) {
  // Zero means not measured yet, and the poster waits for the first layout because it takes its
  // width as a number. Rounding avoids needless drawing: 342.8 and 343.2 both give 343, and React
  // skips a state that is equal to the last one.
  const [width, setWidth] = useState(0);
  const words = createStepsCopy[lang];
  const { template, timezone, placeKind } = draft;
  // Trimmed once, so that the poster and the line next to it show the same name.
  const name = draft.name.trim();
  return (
    <>
      <Paragraph accent lang={lang}>
        {words.preview}
      </Paragraph>
      <SideBySide lang={lang}>
        <View onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))}>
          {width > 0 && (
            <Poster
              data={{
                kind: 'invite',
                name,
                template,
                startsAt: startOf(draft),
                timezone,
                city: cityText(lang, draft),
                placeKind,
                code: 'PREVIEW0',
                url: gatheringLink(settings.webOrigin, ''),
              }}
              lang={lang}
              preview
              story={false}
              width={width}
            />
          )}
        </View>
        <>
          <Note lang={lang}>{words.previewNote}</Note>
          <Panel>
            <IconLine icon={`tpl-${template}`} lang={lang}>
              <Paragraph lang={lang}>
                {joinParts(shownName(occasionText(lang, draft), lang), shownName(name, lang))}
              </Paragraph>
            </IconLine>
            <IconLine icon="ui-calendar" lang={lang}>
              <Paragraph lang={lang}>
                {joinParts(countdownText(lang, draft, now), whenInText(lang, draft))}
              </Paragraph>
            </IconLine>
            <IconLine icon={placeKind === 'online' ? 'ui-language' : 'ui-pin'} lang={lang}>
              <Paragraph lang={lang}>{whereText(lang, draft)}</Paragraph>
            </IconLine>
          </Panel>
          <Note lang={lang}>{words.sendNote}</Note>
        </>
      </SideBySide>
    </>
  );
}
