import { ripemd160 } from '@noble/hashes/legacy.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { ScriptWriter } from '../script/ScriptWriter'
import { writeNeoAddress } from './neoAddress'

// Addresses as the documentation of Neo N3 has them.

/** Whoever signs with the key may spend: an account is nothing else. */
export const writeVerificationScript = (publicKey: Uint8Array): Uint8Array =>
  new ScriptWriter().pushBytes(publicKey).call('System.Crypto.CheckSig').toBytes()

export const getKeyAddress = (publicKey: Uint8Array): string =>
  writeNeoAddress(ripemd160(sha256(writeVerificationScript(publicKey))))
