import { hmac } from '@noble/hashes/hmac.js'
import { sha512 } from '@noble/hashes/sha2.js'
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure } from '../firmware/DeviceSide'

const BLOCK = 16

/** As SLIP-11 has it. Whether the device asks its owner is part of the secret: an app can't leave the question out. */
export async function cipherValue({
  privateKey,
  value,
  key = '',
  encrypt,
  ask_on_encrypt,
  ask_on_decrypt,
  iv: givenIv,
}: Omit<MessageOf<'CipherKeyValue'>, 'value'> & {
  privateKey: Uint8Array
  value: Uint8Array
}): Promise<Uint8Array> {
  if (value.length === 0 || value.length % BLOCK > 0) {
    throw new DeviceFailure('Failure_DataError', 'The value’s length is no multiple of 16')
  }
  const name = `${key}${ask_on_encrypt ? 'E1' : 'E0'}${ask_on_decrypt ? 'D1' : 'D0'}`
  const secret = Uint8Array.from(hmac(sha512, privateKey, bytesHelpers.utf8ToBytes(name)))
  const iv = givenIv ? Uint8Array.from(bytesHelpers.hexToBytes(givenIv)) : secret.slice(32, 32 + BLOCK)
  const algorithm = { name: 'AES-CBC', iv }
  const aesKey = await crypto.subtle.importKey('raw', secret.slice(0, 32), 'AES-CBC', false, [
    'encrypt',
    'decrypt',
  ])

  /** The platform's cipher adds a block of padding, which isn't part of the value. */
  const encryptBlocks = async (data: Uint8Array, start: Uint8Array) =>
    new Uint8Array(
      await crypto.subtle.encrypt(
        { name: 'AES-CBC', iv: Uint8Array.from(start) },
        aesKey,
        Uint8Array.from(data),
      ),
    )
  if (encrypt) return (await encryptBlocks(value, iv)).slice(0, value.length)
  const padding = await encryptBlocks(new Uint8Array(), value.slice(-BLOCK))
  return new Uint8Array(await crypto.subtle.decrypt(algorithm, aesKey, Uint8Array.of(...value, ...padding)))
}
