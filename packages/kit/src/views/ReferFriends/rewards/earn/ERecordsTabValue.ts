export enum ERecordsTabValue {
  /** Not paid out yet. */
  available = 'available',
  total = 'total',
}
