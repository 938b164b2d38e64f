/*
 * Moves an NFT governed by the Open Creator Protocol and recognises such payments again. Building
 * starts from the token's state account: if it exists, its policy leads to the freeze authority,
 * and one or two instructions are put together from these. Reading goes by the first eight bytes
 * of the data and the places of the accounts, so the order used in building and in reading has to
 * stay the same.
 */
import { SYSTEM_PROGRAM_ADDRESS } from '@solana-program/system'
import { ASSOCIATED_TOKEN_PROGRAM_ADDRESS } from '@solana-program/token'
import {
  AccountRole,
  address,
  getAddressDecoder,
  getAddressEncoder,
  getProgramDerivedAddress,
} from '@solana/kit'
import type { Address, Instruction } from '@solana/kit'
import type { ClientSol } from '../client/ClientSol'
import type { SolanaInstruction } from '../transactions/message'
import type { TokenTransfer } from '../transactions/tokenTransfers'
import type { NftTransfer } from './NftTransfer'
import { findMetadataAddress, INSTRUCTIONS_SYSVAR } from './programmableNfts'

const OPEN_CREATOR_PROGRAM: Address = address('ocp4vWUzA2z2XMYJ3QhM9vWdyoyoQwAFJhRdVTbvo9E')
/** Keeps the tokens frozen between two payments. */
const CMT_PROGRAM: Address = address('CMTQqjzH6Anr9XcPVt73EFDTjWkJWPzH7H6DtvhHcyzV')

/** The first bytes of the data name the instruction. */
const initAccount = Uint8Array.of(169, 188, 158, 199, 9, 151, 101, 125)
const transfer = Uint8Array.of(163, 52, 200, 231, 140, 3, 69, 186)
/** In the state of a token, behind its kind, version, bump and mint. */
const policyOffset = 42

/**
 * Data shorter than the name doesn't match, as the missing bytes are undefined.
 */
const checkIs = ({ program, data }: SolanaInstruction, name: Uint8Array) =>
  program === OPEN_CREATOR_PROGRAM && name.every((byte, at) => data[at] === byte)

/** Nothing for a token that the protocol doesn't govern. */
export async function buildOpenCreatorTransfer({
  client,
  transfer: { mint, from, source, to, destination, tokenProgram },
  isMissing,
}: {
  client: Pick<ClientSol, 'getAccountBytes'>
  transfer: NftTransfer
  /** Whether the recipient has no account for the token yet. */
  isMissing: boolean
}): Promise<Instruction[] | undefined> {
  const { encode } = getAddressEncoder()
  const [mintState] = await getProgramDerivedAddress({
    programAddress: OPEN_CREATOR_PROGRAM,
    seeds: ['mint_state', encode(mint)],
  })
  const state = await client.getAccountBytes({ address: mintState })
  if (!state) return undefined
  // The 32 bytes from 42 on: 10 come first, then 32 for the mint.
  const policy = getAddressDecoder().decode(state, policyOffset)
  const [[freezeAuthority], metadata] = await Promise.all([
    getProgramDerivedAddress({ programAddress: CMT_PROGRAM, seeds: [encode(policy)] }),
    findMetadataAddress(mint),
  ])

  const { READONLY, WRITABLE, READONLY_SIGNER, WRITABLE_SIGNER } = AccountRole
  // Both instructions begin with these five accounts, so what a caller passes starts at place 5.
  const build = (data: Uint8Array, accounts: [Address, AccountRole][]): Instruction => ({
    programAddress: OPEN_CREATOR_PROGRAM,
    accounts: [
      ...([policy, freezeAuthority, mint, metadata] as const).map((known) => [known, READONLY] as const),
      [mintState, WRITABLE] as const,
      ...accounts,
    ].map(([account, role]) => ({ address: account, role })),
    data,
  })
  // The sender is writable here, but only signs in the payment below.
  const open = build(initAccount, [
    [from, WRITABLE_SIGNER],
    [to, READONLY],
    [destination, WRITABLE],
    [tokenProgram, READONLY],
    [SYSTEM_PROGRAM_ADDRESS, READONLY],
    [ASSOCIATED_TOKEN_PROGRAM_ADDRESS, READONLY],
    [CMT_PROGRAM, READONLY],
    [INSTRUCTIONS_SYSVAR, READONLY],
  ])
  const pay = build(transfer, [
    [from, READONLY_SIGNER],
    [source, WRITABLE],
    [to, READONLY],
    [destination, WRITABLE],
    [tokenProgram, READONLY],
    [CMT_PROGRAM, READONLY],
    [INSTRUCTIONS_SYSVAR, READONLY],
  ])
  // Opening has to come first, as the payment writes to the recipient's account.
  return isMissing ? [open, pay] : [pay]
}

export function readOpenCreatorTransfer(instruction: SolanaInstruction): TokenTransfer | undefined {
  if (!checkIs(instruction, transfer)) return undefined
  // Skips policy and freezeAuthority, then metadata and mintState: mint is at place 2, from at 5
  // and destination at 8.
  const [, , mint, , , from, source, to, destination] = instruction.accounts
  // The instruction carries no amount; what it moves is one token without decimals.
  return mint && source && destination && from && to
    ? { mint, source, destination, from, to, amount: 1n, decimals: 0, isNFT: true }
    : undefined
}

export const opensOpenCreatorAccount = (instruction: SolanaInstruction): boolean =>
  checkIs(instruction, initAccount)
