/** Minutes without activity after which the app locks. */
export enum ELockDuration {
  Always = '0',
  Minute = '1',
  Minute5 = '5',
  Minute30 = '30',
  Hour = '60',
  Hour2 = '120',
  Hour4 = '240',
  /** Idle minutes are compared with a number, so "never" is one that isn't reached. */
  Never = '2147483647',
}
