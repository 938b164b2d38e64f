/*
 * Builds Solana transactions for tests in two ways. One is left unsigned and encoded in base58,
 * for a wallet to sign; the other is signed here with fresh keys and sent at once, to put a new
 * token on the chain. Both take a recent blockhash from the chain's node as their lifetime, so
 * they have to be used soon after they are built.
 */
import { base58 } from '@scure/base'
import {
  address,
  appendTransactionMessageInstructions,
  compileTransaction,
  createNoopSigner,
  createSolanaRpc,
  createTransactionMessage,
  generateKeyPairSigner,
  getBase64EncodedWireTransaction,
  getTransactionEncoder,
  pipe,
  setTransactionMessageFeePayerSigner,
  setTransactionMessageLifetimeUsingBlockhash,
  signTransactionMessageWithSigners,
} from '@solana/kit'
import type { Address, Instruction } from '@solana/kit'
import { getCreateAccountInstruction, getTransferSolInstruction } from '@solana-program/system'
import {
  findAssociatedTokenPda,
  getCreateAssociatedTokenInstruction,
  getInitializeMint2Instruction,
  getMintSize,
  getMintToInstruction,
  TOKEN_PROGRAM_ADDRESS,
} from '@solana-program/token'
import type { startSolana } from '../../tests/support/startSolana'

type Chain = Awaited<ReturnType<typeof startSolana>>

export async function findTokenAccount({
  holder,
  token,
}: {
  holder: string
  token: string
}): Promise<Address> {
  // The address is computed from the holder, the token and the token program without asking the
  // chain, so the account need not exist yet. The second item of the pair, the bump, isn't needed.
  const [account] = await findAssociatedTokenPda({
    owner: address(holder),
    mint: address(token),
    tokenProgram: TOKEN_PROGRAM_ADDRESS,
  })
  return account
}

/** As sites hand it over: in the newer form, and without a fee. */
export async function buildSiteTx({
  chain: { rpcUrl },
  from,
  to,
  lamports: amount,
  payer = from,
  others = [],
}: {
  chain: Pick<Chain, 'rpcUrl'>
  from: string
  to: string
  lamports: bigint
  /**
   * With a payer other than the sender, the transaction needs the signatures of both.
   */
  payer?: string
  /** What it does beside the payment. */
  others?: Instruction[]
}): Promise<string> {
  // A signer that signs nothing: it only marks the address as one that must sign, and its place in
  // the encoded transaction stays empty for the wallet to fill.
  const source = createNoopSigner(address(from))
  const { value: lifetime } = await createSolanaRpc(rpcUrl).getLatestBlockhash().send()
  const message = pipe(
    createTransactionMessage({ version: 0 }),
    (empty) => setTransactionMessageFeePayerSigner(createNoopSigner(address(payer)), empty),
    (paid) => setTransactionMessageLifetimeUsingBlockhash(lifetime, paid),
    (timed) =>
      appendTransactionMessageInstructions(
        [getTransferSolInstruction({ source, destination: address(to), amount }), ...others],
        timed,
      ),
  )
  return base58.encode(Uint8Array.from(getTransactionEncoder().encode(compileTransaction(message))))
}

/** A token of its own, all of which somebody has. Gives its address, and that of the holder's account for it. */
export async function createSolanaToken({
  chain: { rpcUrl, giveFirstCoins, send },
  holder,
  amount,
}: {
  chain: Pick<Chain, 'rpcUrl' | 'giveFirstCoins' | 'send'>
  holder: string
  /** With 6 decimals. */
  amount: bigint
}): Promise<{ token: string; account: string }> {
  const node = createSolanaRpc(rpcUrl)
  // The payer bears the costs and is also the mint authority; the key of newAccount becomes the
  // token's address.
  const [payer, newAccount] = await Promise.all([generateKeyPairSigner(), generateKeyPairSigner()])
  // The fresh payer has nothing, and needs coins before the transaction that it pays for.
  await giveFirstCoins({ address: payer.address })
  const [mint, owner, space] = [newAccount.address, address(holder), getMintSize()]
  const ata = await findTokenAccount({ holder, token: mint })
  const [{ value: lifetime }, lamports] = await Promise.all([
    node.getLatestBlockhash().send(),
    node.getMinimumBalanceForRentExemption(BigInt(space)).send(),
  ])
  const programAddress = TOKEN_PROGRAM_ADDRESS
  // The order matters: the mint's account must exist before it is initialised, the mint before a
  // token account for it, and that account before anything is minted into it. In one transaction
  // they all succeed or none does. With 6 decimals, an amount of 2500000n is 2.5 tokens.
  const instructions = [
    getCreateAccountInstruction({ payer, newAccount, lamports, space, programAddress }),
    getInitializeMint2Instruction({ mint, decimals: 6, mintAuthority: payer.address }),
    getCreateAssociatedTokenInstruction({ payer, ata, owner, mint }),
    getMintToInstruction({ mint, token: ata, mintAuthority: payer, amount }),
  ]
  const message = pipe(
    createTransactionMessage({ version: 0 }),
    (empty) => setTransactionMessageFeePayerSigner(payer, empty),
    (paid) => setTransactionMessageLifetimeUsingBlockhash(lifetime, paid),
    (timed) => appendTransactionMessageInstructions(instructions, timed),
  )
  // The signers are collected from the message itself: the payer, and newAccount, which must sign
  // for its own creation.
  const tx = getBase64EncodedWireTransaction(await signTransactionMessageWithSigners(message))
  await send({ tx, isSent: false })
  return { token: mint, account: ata }
}
