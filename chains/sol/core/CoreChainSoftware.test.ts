/*
 * Tests the software signer through its scope, with an account made from a phrase. One test
 * follows the key out by export and back in by import, the other tries a wrong payer and a wrong
 * key. Both share the signer that is made once before them.
 */
import { base58 } from '@scure/base'
import { beforeAll, expect, it } from 'vitest'
import { encryptImportedCredential } from '@secret/index'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EMessageTypesSolana } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createPhraseSigner, password } from '../../testing/createPhraseSigner'
import { buildTx } from '../transactions/buildTx'
import { scope } from './scope'

const unsignedMsg = { type: EMessageTypesSolana.SIGN_MESSAGE, message: 'Grüezi' }

let signer: Awaited<ReturnType<typeof createPhraseSigner>>
beforeAll(async () => {
  signer = await createPhraseSigner({ network: presetNetworksMap.sol, scope })
})

it('finds the account of a phrase, and the same one by the key that it exports', async () => {
  const { address } = signer.account
  expect(address).toBe('HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk')
  const keyType = ECoreApiExportedSecretKeyType.privateKey
  // The export is base58 of 64 bytes: the secret in 0 to 31, the public key in 32 to 63. The
  // latter, encoded again, has to be the address.
  const pair = base58.decode(await scope.hd.getExportedSecretKey({ ...signer, keyType }))
  expect(base58.encode(pair.slice(32))).toBe(address)
  const privateKeyRaw = bytesHelpers.bytesToHex(pair.slice(0, 32))
  expect(await scope.imported.getAddressFromPrivate({ ...signer, privateKeyRaw })).toMatchObject({
    address,
  })
})

it('signs for its own address and with its own key only', async () => {
  const { address } = signer.account
  // Any base58 text of 32 bytes passes as an address and as a blockhash, so this one serves as
  // both.
  const stranger = 'So11111111111111111111111111111111111111112'
  const lifetime = { recentBlockhash: stranger, lastValidBlockHeight: 1 }
  const signFrom = (payer: string) => {
    const encodedTx = buildTx({ payer, instructions: [], computeUnitLimit: 450, lifetime })
    return scope.hd.signTransaction({ ...signer, unsignedTx: { encodedTx } })
  }
  // A signature's 64 bytes make up to 88 base58 characters.
  await expect(signFrom(address)).resolves.toMatchObject({ txid: expect.stringMatching(/^\w{80,}$/) })
  await expect(signFrom(stranger)).rejects.toThrow(`The transaction is from ${stranger}`)

  // A valid key of 32 bytes, each 0x11, while the account stays that of the phrase.
  const imported = await encryptImportedCredential({ credential: { privateKey: '1'.repeat(64) }, password })
  const withOtherKey = scope.imported.signMessage({ ...signer, credentials: { imported }, unsignedMsg })
  await expect(withOtherKey).rejects.toThrow('belongs to another address')
})
