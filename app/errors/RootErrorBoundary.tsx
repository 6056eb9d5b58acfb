/*
 * Stands around the whole app and replaces it with a bilingual message when an error in drawing
 * reaches it. React first calls `getDerivedStateFromError`, which switches to the message, then
 * `componentDidCatch`, which reports the error. The retry clears the failure and raises `attempt`,
 * the key under which the children are drawn.
 */
import { Component, type ErrorInfo, Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Action, Heading, Paragraph } from '@/packages/ui/kit';
import { palette } from '@/packages/ui/palette';

import { reportRenderError } from './report';

type State = { failed: boolean; attempt: number };

/**
 * Catches errors that no other boundary has caught; its retry builds the whole app anew. It speaks
 * Arabic and English, because the app's language is not known here.
 */
export class RootErrorBoundary extends Component<{ children: ReactNode }, State> {
  override state: State = { failed: false, attempt: 0 };

  static getDerivedStateFromError() {
    // React merges this into the state, so `attempt` keeps its value.
    return { failed: true };
  }

  override componentDidCatch(error: unknown, info: ErrorInfo) {
    reportRenderError('lumora:root', error, info.componentStack);
  }

  private readonly retry = () =>
    this.setState(({ attempt }) => ({ failed: false, attempt: attempt + 1 }));

  override render() {
    const { failed, attempt } = this.state;
    // A new key makes React discard the old tree with its state and mount a new one. If that fails
    // too, the message comes back and the next retry uses the next number.
    if (!failed) return <Fragment key={attempt}>{this.props.children}</Fragment>;

    return (
      <View style={styles.window}>
        <Heading lang="ar" small>
          صار خطأ بالتطبيق
        </Heading>
        <Paragraph lang="en">Something went wrong in the app.</Paragraph>
        <Action onPress={this.retry}>جرّب مرة تانية · Try again</Action>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  window: {
    flex: 1,
    justifyContent: 'center',
    gap: 16,
    padding: 24,
    backgroundColor: palette.night,
  },
});
