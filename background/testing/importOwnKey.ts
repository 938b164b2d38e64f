/*
 * Takes an account's secret key out of the wallet and opens it again as an imported account. The
 * form of the key chosen for the export has to be one that the import can read with the given
 * derive type.
 */
import { expect } from 'vitest'
import { encodeSensitiveTextAsync } from '@secret/index'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import type { TestAccount } from './createWalletTestSet'

export const exportKey = (
  { backgroundApi, account }: TestAccount,
  keyType = ECoreApiExportedSecretKeyType.privateKey,
): Promise<string> => backgroundApi.serviceAccount.exportAccountSecretKey({ ...account, keyType })

/** The account that a key of this one opens, in whatever form: it must have the same address. */
export async function importOwnKey(
  { backgroundApi, account: { accountId, networkId } }: TestAccount,
  { key, deriveType }: { key: string; deriveType?: string },
): Promise<TestAccount> {
  const { serviceAccount } = backgroundApi
  const { address } = await serviceAccount.getAccount({ accountId, networkId })
  const input = await encodeSensitiveTextAsync({ text: key })
  const { accounts } = await serviceAccount.addImportedAccount({ input, networkId, deriveType })
  const account = { accountId: accounts[0]?.id ?? '', networkId }
  // The same key gives another address under another derive type, so this fails the test right
  // here instead of returning a stranger's account.
  expect(await serviceAccount.getAccount(account)).toMatchObject({ address })
  return { backgroundApi, account }
}
