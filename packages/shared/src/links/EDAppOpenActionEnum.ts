/**
 * The two answers to whether a dapp's address may open.
 */
export enum EDAppOpenActionEnum {
  ALLOW = 'ALLOW',
  DENY = 'DENY',
}
