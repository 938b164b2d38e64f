/*
 * Checks that takesUnordered tells the steps a swap may need from those that give away something
 * the order doesn't cover. Each row lists instructions around a stand-alone swap and says whether
 * they count as theft. The instructions are built into a transaction and read back from its
 * message, so the function gets them in the form in which they are decoded. The order is the same
 * in every row but for the token that is sold: 100 units of it, for gold.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import {
  getAssignInstruction,
  getCreateAccountInstruction,
  getTransferSolInstruction,
} from '@solana-program/system'
import {
  AuthorityType,
  findAssociatedTokenPda,
  getApproveInstruction,
  getCloseAccountInstruction,
  getCreateAssociatedTokenIdempotentInstruction,
  getInitializeAccount3Instruction,
  getRevokeInstruction,
  getSetAuthorityInstruction,
  getSyncNativeInstruction,
  getTransferCheckedInstruction,
  getTransferInstruction,
  TOKEN_PROGRAM_ADDRESS as tokenProgram,
} from '@solana-program/token'
import { createNoopSigner, getAddressDecoder } from '@solana/kit'
import type { Address, Instruction } from '@solana/kit'
import { expect, it } from 'vitest'
import { buildTx } from '../transactions/buildTx'
import { listInstructions, readMessage } from '../transactions/message'
import { takesUnordered } from './takesUnordered'

/**
 * Public keys made from fixed seeds: the same in every run, and real points on the curve, as the
 * addresses of wallets are.
 */
const addressOf = (seed: number) =>
  getAddressDecoder().decode(ed25519.getPublicKey(new Uint8Array(32).fill(seed)))
const [owner, thief, helper, temporary] = [addressOf(1), addressOf(2), addressOf(3), addressOf(4)]
const [dollar, gold, exchange] = [addressOf(5), addressOf(6), addressOf(7)]
const wrapped = 'So11111111111111111111111111111111111111112' as Address
const newTokenProgram = 'TokenzQdBNbLqP5VEhdkAS6EPFLC1PHnBqCXEpPxuEb' as Address
/**
 * The builders of instructions ask for signers; these satisfy them without signing anything.
 */
const [me, temporaryKey] = [owner, temporary].map(createNoopSigner)
/**
 * The owner's associated token account for a mint. Such addresses are derived to lie off the
 * curve, so no private key exists for them.
 */
const findPlace = async (mint: Address) => (await findAssociatedTokenPda({ owner, mint, tokenProgram }))[0]
/**
 * The last one serves as the address of a program in the rows about leave: being off the curve, it
 * can't belong to a person with a key.
 */
const [dollars, golds, coins, ofProgram] = await Promise.all([
  findPlace(dollar),
  findPlace(gold),
  findPlace(wrapped),
  findPlace(exchange),
])

/**
 * Its accounts are empty, so it neither names nor signs for anybody; the row with a key that signs
 * along adds that account itself.
 */
const swap: Instruction = { programAddress: exchange, accounts: [], data: Uint8Array.of(1) }
const open = getCreateAssociatedTokenIdempotentInstruction({
  payer: me,
  ata: coins,
  owner,
  mint: wrapped,
  tokenProgram,
})
/**
 * Closing pays out all the SOL in the account. For wrapped coins that includes the coins
 * themselves, so the destination decides whether they are lost.
 */
const close = (destination: Address, account = coins) =>
  getCloseAccountInstruction({ account, destination, owner: me })
const approve = (delegate: Address, amount: bigint, source = dollars) =>
  getApproveInstruction({ source, delegate, owner: me, amount })
/**
 * Hands over the token account itself, and with it whatever it holds then or later.
 */
const give = (owned: Address) =>
  getSetAuthorityInstruction({
    owned,
    owner: me,
    authorityType: AuthorityType.AccountOwner,
    newAuthority: thief,
  })
/**
 * The plain transfer names no mint, so which token leaves can be told only from the source
 * account.
 */
const pay = (source: Address) =>
  getTransferInstruction({ source, destination: thief, authority: me, amount: 1n })
const send = (source: Address, mint: Address) =>
  getTransferCheckedInstruction({ source, mint, destination: thief, authority: me, amount: 1n, decimals: 0 })
/** As tokens with a fee for transfers are paid, and others may be. */
const sendWithFee = (source: Address, mint: Address): Instruction => ({
  programAddress: newTokenProgram,
  accounts: [source, mint, thief, owner].map((address) => ({ address, role: address === owner ? 2 : 1 })),
  data: Uint8Array.of(26, 1, 1, ...new Uint8Array(16)),
})
/**
 * The recipient is the second account, and the owner, the only signer, comes last. The same
 * withdrawal is harmless or not by its recipient alone.
 */
const withdrawStake = (recipient: Address): Instruction => ({
  programAddress: 'Stake11111111111111111111111111111111111111' as Address,
  accounts: [temporary, recipient, helper, gold, owner].map((address) => ({
    address,
    role: address === owner ? 3 : 1,
  })),
  data: Uint8Array.of(4, 0, 0, 0, 1, ...new Uint8Array(7)),
})
/**
 * An account that begins and ends within the transaction, with a key of its own instead of a
 * derived address. Because it held nothing before, the row that uses it may give it away and close
 * it to somebody else.
 */
const openTemporary = [
  getCreateAccountInstruction({
    payer: me,
    newAccount: temporaryKey,
    lamports: 1n,
    space: 165,
    programAddress: tokenProgram,
  }),
  getInitializeAccount3Instruction({ account: temporary, mint: wrapped, owner }),
]

// Several rows differ in one detail only. Leave for 100 units matches the order and 101 is too
// much; leave that is taken back afterwards passes, but taken back before it is given, it still
// stands at the end. Payments out of the token that is sold or bought pass as fees, while the same
// payment of dollars counts as theft when dollars aren't sold. The NFT row uses the stranger's
// address as a mint, just to have one that is neither sold nor bought.
it.each<[what: string, sold: string, instructions: Instruction[], isTheft: boolean]>([
  [
    'coins wrapped on the way',
    '',
    [
      open,
      getTransferSolInstruction({ source: me, destination: coins, amount: 5n }),
      getSyncNativeInstruction({ account: coins }),
      swap,
      close(owner),
    ],
    false,
  ],
  ['an account for one swap', '', [...openTemporary, swap, give(temporary), close(helper, temporary)], false],
  ['leave for a program', dollar, [approve(ofProgram, 100n), swap], false],
  [
    'leave for a key that signs along',
    dollar,
    [approve(helper, 100n), { ...swap, accounts: [{ address: helper, role: 2 }] }],
    false,
  ],
  [
    'leave that is taken back',
    dollar,
    [approve(thief, 100n), swap, getRevokeInstruction({ source: dollars, owner: me })],
    false,
  ],
  ['a fee out of what is bought', dollar, [pay(dollars), swap, send(golds, gold)], false],
  ['the account', dollar, [swap, getAssignInstruction({ account: me, programAddress: thief })], true],
  ['an account for tokens', dollar, [swap, give(dollars)], true],
  ['leave for a stranger', dollar, [swap, approve(thief, 100n)], true],
  [
    'leave that was taken back before',
    dollar,
    [getRevokeInstruction({ source: dollars, owner: me }), approve(thief, 100n), swap],
    true,
  ],
  ['leave for more', dollar, [swap, approve(ofProgram, 101n)], true],
  ['leave for another token', '', [swap, approve(ofProgram, 1n)], true],
  ['wrapped coins', dollar, [swap, close(thief)], true],
  ['another token', '', [swap, pay(dollars)], true],
  ['another token, with its fee', '', [swap, sendWithFee(dollars, dollar)], true],
  ['what is sold, with its fee', dollar, [sendWithFee(dollars, dollar), swap], false],
  ['a stake', '', [swap, withdrawStake(thief)], true],
  ['a stake that comes back', '', [withdrawStake(owner), swap], false],
  ['an NFT', '', [swap, send(await findPlace(thief), thief)], true],
])('knows what no swap needs: %s', async (_what, sold, instructions, isTheft) => {
  // Any 32 bytes in base58 can stand as a blockhash, so an address will do; nothing here is sent.
  const lifetime = { recentBlockhash: owner, lastValidBlockHeight: 1 }
  // The owner pays the fee, and so is among the signers in every row.
  const message = readMessage(buildTx({ payer: owner, instructions, computeUnitLimit: 1000, lifetime }))
  // A message lists its signers first, so the count in its header cuts them out of the accounts.
  // This is how the helper that signs along comes to be known as a signer.
  const found = await takesUnordered({
    instructions: listInstructions(message),
    owner,
    signers: message.staticAccounts.slice(0, message.header.numSignerAccounts),
    order: { sold, bought: gold, units: 100n },
  })
  expect(found).toBe(isTheft)
})
