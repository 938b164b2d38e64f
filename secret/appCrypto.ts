import * as consts from './consts'
import { aesCbcDecrypt, aesCbcEncrypt } from './crypto/aesCbc'
import { ECDHE } from './crypto/ecdhe'
import { generateKey } from './crypto/generateKey'
import { hash160, sha256, sha512Pro } from './crypto/hash'
import { pbkdf2, pbkdf2Sync } from './crypto/pbkdf2'
import {
  $testSampleForAesCbc,
  $testSampleForHash,
  $testSampleForKeyGen,
  $testSampleForPbkdf2,
} from './selfTests/cryptoSelfTests'

/** The primitives by group, each with its self-test. */
export const appCrypto = {
  aesCbc: { aesCbcEncrypt, aesCbcDecrypt, $testSampleForAesCbc },
  hash: { sha256, hash160, sha512Pro, $testSampleForHash },
  keyGen: { generateKey, $testSampleForKeyGen },
  pbkdf2: { pbkdf2, pbkdf2Sync, $testSampleForPbkdf2 },
  ECDHE,
  consts,
}
