import { DEFAULT_VERIFY_STRING } from '@shared/constants/localDb'
import { KelvraLocalError } from '@shared/errors'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { txUpdateContextVerifyString } from './txContext'

/** A secret that was left under it could never be opened again. */
export const removePassword = ({ db }: { db: LocalDatabase }): Promise<void> =>
  db.write((tx) => {
    if (tx.count({ store: 'Credential' }) > 0) {
      throw new KelvraLocalError('Wallets are still protected by the password: clear them first')
    }
    return txUpdateContextVerifyString({ tx, verifyString: DEFAULT_VERIFY_STRING })
  })
