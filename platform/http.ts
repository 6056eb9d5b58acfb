/** React Native's own `fetch` follows every redirect, and would carry the user's token along. */
export { fetch as httpFetch } from 'expo/fetch';
