import { DB_MAIN_CONTEXT_ID, DEFAULT_VERIFY_STRING } from '@shared/constants/localDb'
import type { DBContext } from '@shared/types/dbContext'

/** Of a database in which nothing was made yet. */
export const buildMainContextRecord = (): DBContext => ({
  id: DB_MAIN_CONTEXT_ID,
  nextHD: 1,
  nextWalletNo: 1,
  verifyString: DEFAULT_VERIFY_STRING,
  networkOrderChanged: false,
  backupUUID: '',
  nextSignatureMessageId: 1,
  nextSignatureTransactionId: 1,
  nextConnectedSiteId: 1,
})
