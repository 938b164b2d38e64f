import type { StartService } from '../Service'
import { batchValidateAddress } from './batchValidateAddress'
import { constantAnswers } from './constantAnswers'
import { estimateFee } from './estimateFee'
import { fetchAccount } from './fetchAccount'
import { fetchAddressBadges } from './fetchAddressBadges'
import { fetchHistory } from './fetchHistory'
import { fetchHistoryDetail } from './fetchHistoryDetail'
import { fetchNetworks } from './fetchNetworks'
import { fetchNftDetails } from './fetchNftDetails'
import { fetchNftList } from './fetchNftList'
import { fetchRawTransactions } from './fetchRawTransactions'
import { fetchTokenApprovals } from './fetchTokenApprovals'
import { fetchTokenDetails } from './fetchTokenDetails'
import { fetchTokenList } from './fetchTokenList'
import { parseTransaction } from './parseTransaction'
import { preSendTransaction } from './preSendTransaction'
import { proxyNetwork } from './proxyNetwork'
import { proxyWallet } from './proxyWallet'
import { searchChainList } from './searchChainList'
import { sendTransaction } from './sendTransaction'
import { validateAddress } from './validateAddress'

/** The wallet server: whatever it is asked about a network, that chain answers. */
export const startWallet: StartService = () => ({
  calls: {
    ...constantAnswers,
    batchValidateAddress,
    estimateFee,
    fetchAccount,
    fetchAddressBadges,
    fetchHistory,
    fetchHistoryDetail,
    fetchNetworks,
    fetchNftDetails,
    fetchNftList,
    fetchRawTransactions,
    fetchTokenApprovals,
    fetchTokenDetails,
    fetchTokenList,
    parseTransaction,
    preSendTransaction,
    proxyNetwork,
    proxyWallet,
    searchChainList,
    sendTransaction,
    validateAddress,
  },
})
