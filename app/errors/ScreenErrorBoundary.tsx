/*
 * Replaces a screen whose drawing failed with a short message and a button that leaves it. The
 * failure is reported to the log and, if wanted, to the owner; nothing here resets `failed`, so
 * recovery is up to the owner.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GameButton, GameText } from '@/games/kit/ui';
import { isRtl } from '@/packages/ui/text';

import { errorBoundaryCopy } from './copy';
import { reportRenderError } from './report';

type Props = { lang: Locale; onExit: () => void; onError?: () => void; children: ReactNode };

/**
 * Keeps an error in a screen from removing the frame around it. The screen is drawn again only when
 * this component gets a new key.
 */
export class ScreenErrorBoundary extends Component<Props, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown, info: ErrorInfo) {
    reportRenderError('lumora:screen', error, info.componentStack);
    // Runs once the failure is caught, before the user presses anything; `onExit` waits for the
    // button.
    this.props.onError?.();
  }

  override render() {
    if (!this.state.failed) return this.props.children;

    const { lang, onExit } = this.props;
    // Falls back to Arabic if a language without an entry arrives at run time, since a second
    // error in here would go on to the boundary above.
    const copy = errorBoundaryCopy[lang] ?? errorBoundaryCopy.ar;
    const rtl = isRtl(lang);
    return (
      <View style={gameStyles.page}>
        <GameText rtl={rtl} title>
          {copy.title}
        </GameText>
        <GameText rtl={rtl}>{copy.body}</GameText>
        <GameButton onPress={onExit}>{copy.back}</GameButton>
      </View>
    );
  }
}
