import { base58 } from '@scure/base'
import { beforeAll, expect, it } from 'vitest'
import { encryptImportedCredential, revealableSeedFromMnemonic } from '@secret/index'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EMessageTypesSolana } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { vaultSettingsByImpl } from '../../registry'
import { buildTx } from '../transactions/buildTx'
import { scope } from './scope'

const password = 'correct horse'
const networkInfo = {
  networkChainCode: 'sol',
  chainId: '101',
  networkId: 'sol--101',
  networkImpl: 'sol',
  isTestnet: false,
  addressPrefix: '',
  curve: 'ed25519',
} as const
const { template = '' } = vaultSettingsByImpl.get('sol')?.accountDeriveInfo.default ?? {}

let signer: Parameters<typeof scope.hd.signMessage>[0]
beforeAll(async () => {
  const hd = await revealableSeedFromMnemonic(`${'abandon '.repeat(11)}about`, password)
  const params = { networkInfo, password, hdCredential: hd, template, indexes: [0] }
  const { addresses } = await scope.hd.getAddressesFromHd(params)
  const account = { path: '', ...addresses[0], address: addresses[0]?.address ?? '' }
  const unsignedMsg = { type: EMessageTypesSolana.SIGN_MESSAGE, message: 'Grüezi' }
  signer = { networkInfo, password, credentials: { hd }, account, unsignedMsg }
})

it('finds the account of a phrase, and the same one by the key that it exports', async () => {
  const { address } = signer.account
  expect(address).toBe('HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk')
  const keyType = ECoreApiExportedSecretKeyType.privateKey
  const pair = base58.decode(await scope.hd.getExportedSecretKey({ ...signer, keyType }))
  expect(base58.encode(pair.slice(32))).toBe(address)
  const privateKeyRaw = bytesHelpers.bytesToHex(pair.slice(0, 32))
  expect(await scope.imported.getAddressFromPrivate({ networkInfo, privateKeyRaw })).toMatchObject({
    address,
  })
})

it('signs for its own address and with its own key only', async () => {
  const { address } = signer.account
  const stranger = 'So11111111111111111111111111111111111111112'
  const lifetime = { recentBlockhash: stranger, lastValidBlockHeight: 1 }
  const signFrom = (payer: string) => {
    const encodedTx = buildTx({ payer, instructions: [], computeUnitLimit: 450, lifetime })
    return scope.hd.signTransaction({ ...signer, unsignedTx: { encodedTx } })
  }
  await expect(signFrom(address)).resolves.toMatchObject({ txid: expect.stringMatching(/^\w{80,}$/) })
  await expect(signFrom(stranger)).rejects.toThrow(`The transaction is from ${stranger}`)

  const imported = await encryptImportedCredential({ credential: { privateKey: '1'.repeat(64) }, password })
  const withOtherKey = scope.imported.signMessage({ ...signer, credentials: { imported } })
  await expect(withOtherKey).rejects.toThrow('belongs to another address')
})
