/*
 * Checks that a confirmation still names amount, symbol and receiver when the network fails after
 * the payment was prepared. Each test starts a chain and an account, then calls `showOffline`,
 * which prepares a payment while connected, makes requests fail, decodes the transaction and
 * restores the connection. Because of that last step, one chain can serve several rounds in a
 * test. The Solana test also follows the cost of opening a token account, before and after a real
 * payment.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import { afterEach, expect, it } from 'vitest'
import { RequestError } from '@platform/ports/requests'
import { createCardanoLedger, gold } from '../../../../tests/support/ada/createCardanoLedger'
import { createAptosChain } from '../../../../tests/support/aptos/createAptosChain'
import { createAlgorandChain } from '../../../../tests/support/createAlgorandChain'
import { createPolkadotChain, otherDot } from '../../../../tests/support/createPolkadotChain'
import { createKaspaLedger, nacho } from '../../../../tests/support/kaspa/createKaspaLedger'
import { createNearChain } from '../../../../tests/support/near/createNearChain'
import { startSolana } from '../../../../tests/support/startSolana'
import { startTon } from '../../../../tests/support/ton/startTon'
import { createSignerAccount } from '../../../testing/createSignerAccount'
import { createSolanaToken } from '../../../testing/createSolanaToken'
import type { TestAccount } from '../../../testing/createWalletTestSet'
import { pay } from '../../../testing/pay'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'
import { startTestChain } from '../../../testing/startTestChain'

/**
 * Each test sets this as soon as its chain has started, so that the chain is stopped even if a
 * later step fails.
 */
let stop: () => Promise<void>
// Wrapped in a function because `stop` has no value yet when the hook is registered.
afterEach(() => stop())

type Payment = { to: string; tokenAddress?: string }
type Chain = Awaited<ReturnType<typeof startTestChain>>

/** What a confirmation shows to who has lost the connection since the form was filled in. */
async function showOffline(
  { carry }: Pick<Chain, 'carry'>,
  { backgroundApi, account }: TestAccount,
  { to, tokenAddress = '' }: Payment,
) {
  const { serviceAccount, serviceSend, serviceSignatureConfirm, serviceToken } = backgroundApi
  const { address: from } = await serviceAccount.getAccount(account)
  // The form asks for the balance, and nobody else for the token.
  const [details] = await serviceToken.fetchTokensDetails({ ...account, contractList: [tokenAddress] })
  // This has to come before the connection is cut: building the transaction may need the chain,
  // and only the decoding is under test.
  const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({
    ...account,
    transfersInfo: [{ from, to, amount: '1.5', tokenInfo: details?.info }],
    isInternalTransfer: true,
  })
  // Rejects in the way a lost connection does, for all requests that pass through `carry` until it
  // is replaced again.
  carry.mockImplementation(() => Promise.reject(new RequestError({ kind: 'network', message: 'Offline' })))
  const [tx] = await serviceSignatureConfirm.buildDecodedTxs({ ...account, unsignedTxs: [unsignedTx] })
  // Lets requests through again. A second round, or a payment that is really sent, depends on it.
  carry.mockImplementation(({ answer }) => answer())
  const { actions = [], extraInfo } = tx ?? {}
  // Only the first transfer is looked at. If decoding finds none, `shown` is undefined and the
  // comparison in the test fails.
  const [sent] = actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
  return { shown: sent && [sent.amount, sent.symbol, sent.to], extraInfo }
}

/**
 * Created ahead of the table because their rows need both the ledger and a token that belongs to
 * it.
 */
const aptos = createAptosChain()
const near = createNearChain()
/**
 * The first is a real public key, new on each run, which the Solana test writes in base58. The
 * second is 64 hex digits, or 32 bytes: Aptos takes it with a leading 0x, NEAR without.
 */
const [friend, hexFriend] = [ed25519.getPublicKey(ed25519.utils.randomSecretKey()), '5e'.repeat(32)]

// Each row pairs a ledger with a receiver in that chain's own address form. A row without a token
// checks the coin alone.
it.each([
  {
    ledger: createCardanoLedger({ firstCoins: '100' }),
    to: 'addr1vx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzers66hrl8',
    token: gold,
  },
  { ledger: aptos, to: `0x${hexFriend}`, token: aptos.gold },
  {
    ledger: createPolkadotChain('assetHub'),
    to: '13UVJyLnbVp9RBZYFwFGyDvVd1y27Tt8tkntv6Q7JVPhFsTB',
    token: otherDot,
  },
  {
    ledger: createKaspaLedger({ firstCoins: '100' }),
    to: 'kaspa:qqd6e65yefepe9wk0m9vuxdufxd80sphy67gwwd0vdaumzdt4tc9s3qt0lqeh',
    token: nacho,
  },
  { ledger: near, to: hexFriend, token: near.token },
  {
    ledger: createAlgorandChain(),
    to: 'GD64YIY3TWGDMCNPP553DZPPR6LDUSFQOIJVFDPPXWEG3FVOJCCDBBHU5A',
    token: undefined,
  },
])('shows what is paid without a connection: $ledger.network.name', async ({ ledger, to, token }) => {
  const chain = await startScriptedTestChain(ledger)
  stop = chain.stop
  const { app } = await createSignerAccount(ledger)
  const coins = await showOffline(chain, app, { to })
  expect(coins.shown).toEqual(['1.5', ledger.network.symbol, to])
  if (!token) return
  // The same chain and account serve again, now with a token, whose symbol must replace the
  // coin's.
  const { shown } = await showOffline(chain, app, { to, tokenAddress: token.address })
  expect(shown).toEqual(['1.5', token.symbol, to])
})

it('shows jettons without a connection', async () => {
  const chain = await startTestChain(startTon())
  ;({ stop } = chain)
  const { app, address } = await createSignerAccount(chain)
  // The account must hold the jetton before the form asks for its details.
  await chain.giveJettons(address, 5_000_000n)
  const to = 'UQAcF2d6jPKBqwub2lyp9gf-DQdHp2CEpQw7QnWTR3SOAoA4'
  const { shown } = await showOffline(chain, app, { to, tokenAddress: chain.jetton })
  expect(shown).toEqual(['1.5', 'TON', to])
})

it('shows Solana’s tokens without a connection, and the rent of an account that they open', async () => {
  const chain = await startTestChain(startSolana())
  ;({ stop } = chain)
  const { app, address } = await createSignerAccount(chain)
  const { token: tokenAddress } = await createSolanaToken({ chain, holder: address, amount: 5_000_000n })
  const payment = { to: base58.encode(friend), tokenAddress }
  // The symbol is expected to contain the first four characters of the token's address.
  const shown = ['1.5', expect.stringMatching(tokenAddress.slice(0, 4)), payment.to]
  // The receiver has no account for this token yet, so the sender pays its rent: 1488440 lamports,
  // at 9 decimals, are 0.00148844 SOL.
  expect(await showOffline(chain, app, payment)).toEqual({
    shown,
    extraInfo: { createTokenAccountFee: { amount: '0.00148844', amountValue: '1488440', symbol: 'SOL' } },
  })
  // This payment really goes out and opens the receiver's token account, so the same confirmation
  // afterwards has no rent to show.
  await pay(app, { ...payment, amount: '1' })
  expect(await showOffline(chain, app, payment)).toEqual({ shown, extraInfo: null })
})
