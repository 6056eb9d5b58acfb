/** The order in which the contracts are shown; calling one sends its place here. */
export { TRIX_CONTRACTS as CONTRACTS } from '@/contracts/table/trix';
