import { KeyringWatchingBase } from '../base/keyrings/KeyringWatchingBase'

/** Nothing is derived, signed or sent on all networks at once, whatever the wallet. */
export class Keyring extends KeyringWatchingBase {}
