/// <reference types="expo/types" />

declare module 'react-native-web/dist/modules/ImageLoader' {
  // Type checking knows only the members declared here, so add others before use.
  const loader: {
    load(uri: string, onLoad: (event: unknown) => void, onError: (event: Event) => void): number;
  };
  export default loader;
}
