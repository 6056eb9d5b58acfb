export * from './score';
export { biddableRange, highestBid, type TarneebBid } from './auction';
export * from './game';
