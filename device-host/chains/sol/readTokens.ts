/*
 * Reads tokens straight from the machine's accounts, with no index beside them. One function
 * collects what an owner holds across the token programs, and the other describes a list of
 * contracts, adding balances from those holdings if an owner is given.
 */
import { isAddress } from '@solana/kit'
import type { Address, EncodedAccount } from '@solana/kit'
import type { Token } from '@solana-program/token'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenDetail } from '@shared/types/serverToken'
import { describeTokenBalance } from '../describeTokenBalance'
import { nativeTokenOf } from '../nativeTokenOf'
import type { Ledger } from './createLedger'
import { readMint, readTokenAccount, tokenPrograms } from './tokenAccounts'

type TokenHolding = { account: EncodedAccount; token: Token }

/** The token accounts of an owner. */
export const findHoldings = ({ svm }: Ledger, owner: string): TokenHolding[] =>
  [...tokenPrograms.keys()]
    .flatMap((program) => svm.getProgramAccounts(program))
    .flatMap((account) => {
      const token = readTokenAccount(account)
      return token?.owner === owner ? [{ account, token }] : []
    })

/** Those of the contracts that are tokens. Their names lie with a program that isn't here. */
export const readTokens = ({
  ledger,
  network,
  contracts,
  owner,
}: {
  ledger: Ledger
  network: ServerNetwork
  contracts: readonly string[]
  owner?: Address
}): TokenDetail[] => {
  // Fetched once for all contracts, since each call goes through all accounts of the token
  // programs.
  const holdings = owner === undefined ? [] : findHoldings(ledger, owner)
  // Doubles fall away, and so does what is no address or has no mint: the answer may be shorter
  // than the list.
  return [...new Set(contracts)].flatMap((contract) => {
    if (contract === '') {
      // Undefined means that nobody asked for a balance, zero that the owner has none.
      const balance = owner === undefined ? undefined : (ledger.svm.getBalance(owner) ?? 0n)
      return describeTokenBalance({ info: nativeTokenOf(network), balance })
    }
    const mint = isAddress(contract) ? readMint(ledger.svm.getAccount(contract)) : undefined
    if (!mint) return []
    // An owner may have several accounts for one mint: 3 in one and 4 in another make 7.
    const amounts = holdings.filter(({ token }) => token.mint === contract).map(({ token }) => token.amount)
    return describeTokenBalance({
      info: {
        address: contract,
        networkId: network.id,
        name: '',
        symbol: '',
        decimals: mint.decimals,
        logoURI: '',
        isNative: false,
        riskLevel: 0,
      },
      balance: owner === undefined ? undefined : amounts.reduce((total, amount) => total + amount, 0n),
    })
  })
}
