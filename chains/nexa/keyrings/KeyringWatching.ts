/*
 * Adds no rules of its own to the shared base for watched accounts.
 */
import { KeyringWatchingBase } from '../../base/keyrings/KeyringWatchingBase'

export class KeyringWatching extends KeyringWatchingBase {}
