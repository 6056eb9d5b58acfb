/**
 * The order in which the contracts are shown. To call one, the app sends its position in this list.
 */
export { TRIX_CONTRACTS as CONTRACTS } from '@/contracts/table/trix';
