import ImageLoader from 'react-native-web/dist/modules/ImageLoader';

const FIRST_WAIT_MS = 1000;
const LONGEST_WAIT_MS = 60_000;

/**
 * Makes the browser load a picture again if that failed, for example without a connection. It would
 * be missing until the user leaves the screen otherwise.
 */
export function reloadMissedPictures(): void {
  const { load } = ImageLoader;
  ImageLoader.load = (address, onLoad, onError) => {
    let wait = FIRST_WAIT_MS;
    return load(address, onLoad, (event) => {
      onError(event);
      const picture = event.target as HTMLImageElement;
      setTimeout(() => {
        // Without a handler, the picture is no longer on the screen.
        if (picture.onerror) picture.src = address;
      }, wait);
      wait = Math.min(2 * wait, LONGEST_WAIT_MS);
    });
  };
}
