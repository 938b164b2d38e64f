/**
 * Whether a network is listed or trashed; the values equal the member names.
 */
export enum ENetworkStatus {
  TRASH = 'TRASH',
  LISTED = 'LISTED',
}
