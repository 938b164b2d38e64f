/*
 * Plays sites against the wallet's Aptos provider, with the page's own library at one end and a
 * scripted chain at the other. openSite gives each test an account, a user who approves windows,
 * and three page interfaces of different age on one origin. A request goes from the page through
 * its scope to the provider and, if approved, on to the chain, whose list of payments is then
 * read. The chain and its server are shared by all tests, so payments are looked up by sender.
 * Tests change user.onPage to refuse, and read opened to see what a window was given.
 */
import {
  AccountAddress,
  ChainId,
  EntryFunction,
  generateSignedTransaction,
  RawTransaction,
  SimpleTransaction,
  TransactionPayloadEntryFunction,
  U64,
} from '@aptos-labs/ts-sdk'
import { isWalletWithRequiredFeatureSet } from '@aptos-labs/wallet-standard'
import type { UserResponse } from '@aptos-labs/wallet-standard'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import type { AptosEvent } from '@bridge/aptosMessages'
import { buildMessageToSign } from '@chains/aptos/messages/buildMessageToSign'
import { RequestError } from '@platform/ports/requests'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { EMessageTypesAptos } from '@shared/enums/messageTypes'
import { aptosLibrary } from '../../../packages/inpage/aptos/aptosLibrary'
import {
  createAptosProvider,
  createMartianProvider,
} from '../../../packages/inpage/aptos/createAptosProvider'
import { createAptosWallet } from '../../../packages/inpage/aptos/createAptosWallet'
import { createAptosChain } from '../../../tests/support/aptos/createAptosChain'
import { changeSiteAccount } from '../../testing/changeSiteAccount'
import { createSignerAccount } from '../../testing/createSignerAccount'
import { findRegisteredWallet } from '../../testing/findRegisteredWallet'
import { playSites } from '../../testing/playSites'
import { chooseFee } from '../../testing/preparePayment'
import { startScriptedTestChain } from '../../testing/startScriptedTestChain'

const origin = 'https://site.example'
const aptos = createAptosChain()
/**
 * Full length, 64 digits, so that it needs no padding. The chain lists receivers without 0x, hence
 * the slice(2) where they are compared.
 */
const friend = `0x${'7'.repeat(64)}`

let server: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  server = await startScriptedTestChain(aptos)
})
afterAll(() => server.stop())

/**
 * By the wallet standard a refusal is an answer without args, not an error. Unwrapping turns it
 * into one, so a test can't go on with nothing in its hands.
 */
const approved = <Answer>(response: UserResponse<Answer>): Answer => {
  if (!('args' in response)) throw new Error('The user refused')
  return response.args
}
const createCall = (units: number) => ({
  payload: {
    function: '0x1::aptos_account::transfer_coins' as const,
    typeArguments: ['0x1::aptos_coin::AptosCoin'],
    functionArguments: [AccountAddress.from(friend), units],
  },
})
/**
 * With 1000 units of gas at a price of 100, the fee is at most 100,000 of the smallest units.
 * Expiry is counted from the chain's clock, 600 seconds ahead, and number is the sender's sequence
 * number.
 */
const createTransfer = ({
  from,
  number,
  chainId = 1,
  gasPrice = 100n,
}: {
  from: string
  number: bigint
  chainId?: number
  gasPrice?: bigint
}) =>
  new SimpleTransaction(
    new RawTransaction(
      AccountAddress.from(from),
      number,
      new TransactionPayloadEntryFunction(
        EntryFunction.build('0x1::aptos_account', 'transfer', [], [AccountAddress.from(friend), new U64(5)]),
      ),
      1000n,
      gasPrice,
      BigInt(aptos.clock.secs + 600),
      new ChainId(chainId),
    ),
  )

/**
 * The interfaces share one origin and one account, so a connection made through one of them holds
 * for the others. Approving is the default; a test that wants a refusal sets it after connecting.
 */
async function openSite() {
  const { app, address } = await createSignerAccount({ networkId: aptos.networkId })
  const sites = await playSites(app)
  sites.user.onPage = sites.approve
  const scope = sites.openSite(origin).openScope<AptosEvent>('aptos')
  const wallet = createAptosWallet({ ...scope, load: async () => aptosLibrary })
  // Site libraries list only wallets that have the required features, so without this a wallet
  // could work and still be invisible to them.
  expect(isWalletWithRequiredFeatureSet(findRegisteredWallet(wallet))).toBe(true)
  const load = async () => aptosLibrary
  return {
    ...sites,
    ...aptosLibrary.createAptosMethods(scope),
    app,
    address,
    wallet,
    older: createAptosProvider({ ...scope, load }),
    oldest: createMartianProvider(sites.openSite(origin).openScope('martian')),
  }
}

/**
 * Payments come in the order in which the chain took them, so an index means the first, second or
 * third one of this sender.
 */
const listPaid = (from: string) => aptos.payments.filter(({ sender }) => sender === from)

it('connects, signs and pays for a site by the wallet standard', async () => {
  const site = await openSite()
  const { address } = site
  // The argument asks for a silent connection: before the first approval it has to fail instead of
  // opening a window.
  await expect(site.connect(true)).rejects.toMatchObject({ name: 'AptosWalletError', code: 4100 })
  const account = approved(await site.connect())
  expect(account.address.toString()).toBe(address)
  expect(await site.network()).toEqual({ name: 'mainnet', chainId: 1 })
  const hearAccount = vi.fn()
  await site.onAccountChange(hearAccount)

  const message = { message: 'Good day', nonce: '7', address: true, application: true, chainId: true }
  const signed = approved(await site.signMessage(message))
  const { fullMessage, signature } = signed
  expect(fullMessage).toBe(
    `APTOS\naddress: ${address}\napplication: site.example\nchainId: 1\nmessage: Good day\nnonce: 7`,
  )
  const text = new TextEncoder().encode(fullMessage)
  expect(account.publicKey.verifySignature({ message: text, signature })).toBe(true)

  const { hash } = approved(await site.signAndSubmitTransaction(createCall(5)))
  expect(listPaid(address)).toMatchObject([{ txid: hash, to: friend.slice(2), units: 5n }])

  // Number 1, because the payment above has used up 0.
  const transaction = createTransfer({ from: address, number: 1n })
  const senderAuthenticator = approved(await site.signTransaction(transaction))
  // Still the one payment from before: signing alone sends nothing.
  expect(listPaid(address)).toHaveLength(1)
  // The site joins the signature with its own copy of the transaction, which works only if the
  // wallet has signed exactly these bytes.
  const bytes = generateSignedTransaction({ transaction, senderAuthenticator })
  // The chain takes what the site sends, but its answer gets lost.
  server.loseSending({ times: 1, isArriving: true })
  expect(await site.oldest.submitTransaction(bytes.join(','))).toBe(listPaid(address)[1]?.txid)

  const next = await changeSiteAccount({ ...site, origin })
  // The event reaches the page some time after the change, so the test waits for it instead of
  // looking at once.
  await vi.waitFor(() => expect(hearAccount).toHaveBeenCalledTimes(1))
  expect(String(hearAccount.mock.calls[0]?.[0].address)).toBe(next)
  // The sender is the account from before the change, and the site is now connected to another
  // one.
  const foreign = site.signTransaction(createTransfer({ from: address, number: 2n }))
  await expect(foreign).rejects.toMatchObject({ code: 4100 })
  await site.disconnect()
  await expect(site.account()).rejects.toMatchObject({ code: 4100 })
})

it('signs a site in to itself and to no other one', async () => {
  const site = await openSite()
  const { publicKey } = approved(await site.connect())
  const input = { domain: 'site.example', nonce: '12345678', statement: 'Welcome', resources: ['a'] }
  const output = approved(await site.signIn(input))
  const message = [
    'site.example wants you to sign in with your Aptos account:',
    `${site.address}\n\nWelcome\n`,
    'URI: https://site.example\nVersion: 1.0.0\nNonce: 12345678\nChain ID: aptos--1\nResources:\n- a',
  ].join('\n')
  // The signature doesn't cover the bare text but what buildMessageToSign makes of it for this
  // type of message.
  const signed = buildMessageToSign({ type: EMessageTypesAptos.SIGN_IN, message })
  expect(publicKey.verifySignature({ message: signed, signature: output.signature })).toBe(true)
  // The site has given neither address nor URI; the wallet has filled them in and hands them back.
  expect(output.input).toMatchObject({ ...input, address: site.address, uri: origin })

  const count = site.opened.length
  // Another domain, another URI beside the right domain, and a statement whose line breaks would
  // imitate a URI line of the signed text. The count of windows shows that all three are refused
  // before the user is asked.
  for (const other of [
    { domain: 'bank.example' },
    { domain: 'site.example', uri: 'https://bank.example/' },
    { domain: 'site.example', statement: 'Hello\n\nURI: https://bank.example' },
  ]) {
    await expect(site.signIn({ nonce: '1', ...other })).rejects.toMatchObject({ code: -32602 })
  }
  expect(site.opened).toHaveLength(count)
})

it('tells a refusal as an answer, and refuses by itself what is meant for another chain', async () => {
  const site = await openSite()
  await site.connect()
  site.user.onPage = site.close
  // A closed window is a normal answer with a status, while the wrong chain below is an error with
  // a code.
  expect(await site.signAndSubmitTransaction(createCall(5))).toEqual({ status: 'Rejected' })
  const transaction = createTransfer({ from: site.address, number: 0n, chainId: 2 })
  await expect(site.signTransaction(transaction)).rejects.toMatchObject({ code: -32602 })
})

it('shows the fee that a site has written into its own transaction', async () => {
  const { app, address, opened, ...site } = await openSite()
  await site.connect()
  // Takes what the latest window was given and prepares it as the confirmation does, so the fee is
  // the one that a user would see.
  const showFee = async () => {
    const { encodedTx } = opened.at(-1)?.params ?? {}
    const unsignedTx = await app.backgroundApi.serviceSend.prepareSendConfirmUnsignedTx({
      ...app.account,
      encodedTx,
    })
    return chooseFee({ ...app, from: address, unsignedTx })
  }
  const dear = createTransfer({ from: address, number: 0n, gasPrice: 1_000_000n })
  await site.signTransaction(dear)
  // A thousand units of gas at a hundredth of a coin each.
  expect(await showFee()).toMatchObject({ totalNativeForDisplay: '10' })
  // The same transaction with the same high price; only the payer differs, so the account's own
  // cost drops to 0.
  dear.feePayerAddress = AccountAddress.from(friend)
  await site.signTransaction(dear)
  expect(await showFee()).toMatchObject({ totalNative: '0' })
})

it('shows no receipt where the account pays the fee of what others pay each other', async () => {
  const { app, opened, ...site } = await openSite()
  await site.connect()
  // Neither end is the connected account: the sender is all eights, the receiver is the friend.
  // The account only pays the fee, so the decoded action must be a plain call and no transfer.
  const transaction = createTransfer({ from: `0x${'8'.repeat(64)}`, number: 0n })
  transaction.feePayerAddress = AccountAddress.from(site.address)
  approved(await site.signTransaction(transaction, true))
  const { encodedTx } = opened.at(-1)?.params ?? {}
  const { actions } = await app.backgroundApi.serviceSend.buildDecodedTx({
    ...app.account,
    unsignedTx: { encodedTx },
  })
  expect(actions).toMatchObject([{ type: EDecodedTxActionType.FUNCTION_CALL }])
})

it('serves sites with an older library, and tells them of a payment that the node then doesn’t know', async () => {
  const site = await openSite()
  const { older, oldest, address } = site
  await older.connect()
  // Connected through the older interface only, the oldest one finds the account, too.
  expect(await oldest.account()).toMatchObject({ address })
  const { payload } = createCall(7)
  const { typeArguments: type_arguments, function: name } = payload
  // The result is a text of bytes that passes through signing and sending as it is; the site needs
  // no chain library for that.
  const generated = await oldest.generateTransaction(
    address,
    { function: name, type_arguments, arguments: [friend, '6'] },
    { max_gas_amount: '500', gas_unit_price: '100' },
  )
  const signed = await oldest.signTransaction(String(generated))
  const txid = await oldest.submitTransaction(String(signed))
  expect(listPaid(address)).toMatchObject([{ txid, units: 6n, fee: 75_000n }])
  // Field names and texts as in the node's JSON. The same call is sent further below in the
  // library's own form, and the provider has to take both.
  const asNodesWriteIt = { function: name, type_arguments, arguments: [friend, '7'] }
  expect(await older.signAndSubmitTransaction(asNodesWriteIt)).toMatchObject({ success: true })
  expect(listPaid(address)[1]).toMatchObject({ to: friend.slice(2), units: 7n })

  let isPaid = false
  // Once a payment has gone out, looking it up fails as if offline. The flag is set after the
  // reply, so sending itself still gets through.
  server.carry.mockImplementation(async ({ call, answer }) => {
    if (isPaid && call === 'wallet') throw new RequestError({ kind: 'network', message: 'Offline' })
    const reply = await answer()
    isPaid ||= call === 'send-transaction'
    return reply
  })
  const found = await older.signAndSubmitTransaction(payload)
  // The third payment, after those of 6 and 7 units. The site gets the hash alone and no error, so
  // it has no cause to pay again.
  expect(found).toEqual({ hash: listPaid(address)[2]?.txid })
})
