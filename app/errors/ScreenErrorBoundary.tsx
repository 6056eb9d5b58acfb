import { Component, type ErrorInfo, type ReactNode } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Action, Heading, Paragraph } from '@/packages/ui/kit';

import { errorBoundaryCopy } from './copy';
import { reportRenderError } from './report';

type Props = { lang: Locale; onExit: () => void; onError?: () => void; children: ReactNode };

/** Keeps a failing screen from taking the frame down. Only a new key draws the screen again. */
export class ScreenErrorBoundary extends Component<Props, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown, info: ErrorInfo) {
    reportRenderError('lumora:screen', error, info.componentStack);
    this.props.onError?.();
  }

  override render() {
    if (!this.state.failed) return this.props.children;

    const { lang, onExit } = this.props;
    const copy = errorBoundaryCopy[lang] ?? errorBoundaryCopy.ar;
    return (
      <View style={{ gap: 16 }}>
        <Heading lang={lang} small>
          {copy.title}
        </Heading>
        <Paragraph lang={lang}>{copy.body}</Paragraph>
        <Action onPress={onExit}>{copy.back}</Action>
      </View>
    );
  }
}
