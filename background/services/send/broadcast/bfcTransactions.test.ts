import { Ed25519Keypair } from '@benfen/bfc.js/keypairs/ed25519'
import { hex2BfcAddress } from '@benfen/bfc.js/utils'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { BFC_TYPE_ARG } from '@shared/constants/nativeCoins'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { parseAmount } from '@shared/numbers/parseAmount'
import { busd, createBfcChain } from '../../../../tests/support/sui/createBfcChain'
import { createWalletTestSet, wellKnownPhrase } from '../../../testing/createWalletTestSet'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const bfc = createBfcChain()
const { networkId, ledger } = bfc
const pair = Ed25519Keypair.deriveKeypair(wellKnownPhrase)

let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(bfc)
})
afterAll(() => chain.stop())

it('pays from the account of the chain’s own wallets what is shown: coins, a token, and the whole balance', async () => {
  const { backgroundApi, addAccount } = await createWalletTestSet({ networkId, phrase: wellKnownPhrase })
  const app = await addAccount()
  const { serviceAccount, serviceAccountProfile, serviceSend } = backgroundApi
  const { address } = await serviceAccount.getAccount(app.account)
  expect(address).toBe(hex2BfcAddress(pair.toHexAddress()))
  const keyType = ECoreApiExportedSecretKeyType.privateKey
  expect(await serviceAccount.exportAccountSecretKey({ ...app.account, keyType })).toBe(pair.getSecretKey())

  const friend = Ed25519Keypair.generate().toHexAddress()
  const to = hex2BfcAddress(friend)
  const pay = async (
    payment: Omit<Parameters<typeof preparePayment>[0], 'backgroundApi' | 'account' | 'to'>,
  ) => {
    const { send, shown } = await preparePayment({ ...app, to, feeLevel: 0, ...payment })
    const [unsignedTx] = send.unsignedTxs
    const { actions } = await serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
    const [sent] = actions[0]?.assetTransfer?.sends ?? []
    expect([sent?.amount, sent?.to]).toEqual([shown.amount, to])
    await serviceSend.batchSignAndSendTransaction(send)
    return parseAmount({ amount: shown.amount, decimals: 9 })
  }
  const units = [
    await pay({ amount: '1.5' }),
    await pay({ amount: '0.004', tokenAddress: busd.address }),
    await pay({ amount: '8', isMaxSend: true }),
  ]
  expect(ledger.payments).toMatchObject([
    { to: friend, type: BFC_TYPE_ARG, units: units[0] },
    { to: friend, type: busd.address, units: units[1] },
    { to: friend, type: BFC_TYPE_ARG, units: units[2], budget: 1_923_770n },
  ])

  const check = async (text: string) => {
    const { validStatus } = await serviceAccountProfile.queryAddress({ networkId, address: text })
    return validStatus
  }
  const slip = `${to.slice(0, 9)}${to[9] === '0' ? '1' : '0'}${to.slice(10)}`
  expect(await Promise.all([to, slip, friend].map(check))).toEqual(['valid', 'invalid', 'invalid'])
})
