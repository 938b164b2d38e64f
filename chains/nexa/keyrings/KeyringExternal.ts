/*
 * Takes its behaviour from the shared base and changes none of it.
 */
import { KeyringExternalBase } from '../../base/keyrings/KeyringExternalBase'

export class KeyringExternal extends KeyringExternalBase {}
