import { decryptStringAsync } from '@secret/index'
import { IncorrectPassword, KelvraError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { ETranslations } from '@shared/locale/ETranslations'

/** `{"` in hex, as the contents of each backup begin. A wrong key hardly ever yields it. */
const beginning = '7b22'

/** What a backup has under its password, which may be right though the rest is damaged. */
export async function openSealed(
  sealed: Omit<Parameters<typeof decryptStringAsync>[0], 'resultEncoding'>,
): Promise<unknown> {
  const contents = await decryptStringAsync({ ...sealed, resultEncoding: 'hex' })
  try {
    return JSON.parse(new TextDecoder('utf-8', { fatal: true }).decode(bytesHelpers.hexToBytes(contents)))
  } catch {
    throw contents.startsWith(beginning)
      ? new KelvraError({ key: ETranslations.backup_damaged })
      : new IncorrectPassword()
  }
}
