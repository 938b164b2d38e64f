/*
 * Gathers the server calls this host answers in one table, from call name to function. The
 * shorthand entries take their key from the import, so the name of an import decides which call it
 * answers.
 */
import type { ServerCallName } from '@shared/endpoints/serverCalls'
import type { Call } from '../Call'
import { batchValidateAddress } from './batchValidateAddress'
import { constantAnswers } from './constantAnswers'
import { estimateFee } from './estimateFee'
import { fetchAccount } from './fetchAccount'
import { fetchAddressBadges } from './fetchAddressBadges'
import { fetchExchangeRates } from './fetchExchangeRates'
import { fetchHistory } from './fetchHistory'
import { fetchHistoryDetail } from './fetchHistoryDetail'
import { fetchNetworks } from './fetchNetworks'
import { fetchTokenDetails } from './fetchTokenDetails'
import { fetchTokenList } from './fetchTokenList'
import { parseTransaction } from './parseTransaction'
import { preSendTransaction } from './preSendTransaction'
import { proxyNetwork } from './proxyNetwork'
import { proxyWallet } from './proxyWallet'
import { searchChainList } from './searchChainList'
import { sendTransaction } from './sendTransaction'
import { validateAddress } from './validateAddress'

/**
 * The mapped type checks every entry against the reply of its own name. It is partial, so a name
 * may have no entry and a lookup has to expect undefined. The constant answers are spread first,
 * so an entry below with the same name would replace one of them.
 */
export const calls: { [Name in ServerCallName]?: Call<Name> } = {
  ...constantAnswers,
  batchValidateAddress,
  estimateFee,
  fetchAccount,
  fetchAddressBadges,
  fetchExchangeRates,
  fetchHistory,
  fetchHistoryDetail,
  fetchNetworks,
  fetchTokenDetails,
  fetchTokenList,
  parseTransaction,
  preSendTransaction,
  proxyNetwork,
  proxyWallet,
  searchChainList,
  sendTransaction,
  validateAddress,
}
