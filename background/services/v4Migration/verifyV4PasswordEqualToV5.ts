import type { BackgroundApi } from '@background/api/BackgroundApi'
import { decryptStringAsync } from '@secret/index'
import { DEFAULT_VERIFY_STRING } from '@shared/constants/localDb'

/**
 * Whether a password opens the previous version's secrets. Not by `decryptVerifyString`: today's secrets would get the old
 * marker's salt.
 */
export async function verifyV4PasswordEqualToV5({
  backgroundApi: { serviceV4Migration },
  v5password,
}: {
  backgroundApi: BackgroundApi
  v5password: string
}): Promise<boolean | 'not-set'> {
  const verifyString = (await serviceV4Migration.migrationAccount.getV4LocalDbContext())?.verifyString
  if (!verifyString) return false
  if (verifyString === DEFAULT_VERIFY_STRING) return 'not-set'
  try {
    const marker = await decryptStringAsync({
      password: v5password,
      data: verifyString,
      resultEncoding: 'utf8',
    })
    return marker === DEFAULT_VERIFY_STRING
  } catch {
    return false
  }
}
