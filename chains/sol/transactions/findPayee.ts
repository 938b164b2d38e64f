import { findAssociatedTokenPda } from '@solana-program/token'
import { address, isAddress } from '@solana/kit'
import { tokenPrograms } from './tokenTransfers'

/** Whose account for a token it is, among those whom the user has named: nobody has to be asked for that. */
export async function findPayee({
  account,
  payments,
}: {
  account: string
  payments: { to: string; mint: string }[]
}): Promise<string | undefined> {
  for (const { to, mint } of payments) {
    if (!isAddress(to) || !isAddress(mint)) continue
    const places = await Promise.all(
      tokenPrograms.map((program) =>
        findAssociatedTokenPda({ owner: to, mint, tokenProgram: address(program) }),
      ),
    )
    if (places.some(([place]) => place === account)) return to
  }
  return undefined
}
