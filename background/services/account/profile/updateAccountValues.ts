/*
 * Writes account values to the simple database, each function with its own condition for doing so.
 * Values for all networks are turned into US dollars first and, without `updateAll`, kept only for
 * an account that already has a record. The value of a single network passes several tests against
 * the stored record and then goes through the service to the plain update.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type {
  AccountValue,
  AllNetworkAccountValue,
} from '@background/dbs/simple/entities/SimpleDbEntityAccountValue'
import { currencyPersistAtom } from '@background/states/atoms'
import { KelvraLocalError } from '@shared/errors'
import { toDecimal } from '@shared/numbers/toDecimal'

type Background = { backgroundApi: BackgroundApi }

async function convertToUsd({ value, currency }: Pick<AllNetworkAccountValue, 'value' | 'currency'>) {
  if (currency === 'usd') return value
  const { currencyMap } = await currencyPersistAtom.get()
  const rate = toDecimal(currencyMap[currency]?.value)
  // Stops a missing or zero rate before it is used as a divisor.
  if (!rate.gt(0)) throw new KelvraLocalError('Currency not found')
  // The rate counts units of the currency per dollar: at a rate of 0.5, an amount of 10 becomes
  // '20'. The keys stay as they are.
  return Object.fromEntries(
    Object.entries(value).map(([key, amount]) => [key, toDecimal(amount).div(rate).toFixed()]),
  )
}

/** Without `updateAll` the amounts only complete what is known of an account. */
export async function updateAllNetworkAccountValue({
  backgroundApi: { simpleDb },
  accountId,
  updateAll,
  ...given
}: Background & AllNetworkAccountValue & { updateAll?: boolean }): Promise<void> {
  // The conversion runs before the look at the store, so a currency without a rate throws even for
  // an account that has no record.
  const record = { ...given, accountId, value: await convertToUsd(given), currency: 'usd' }
  if (!updateAll) {
    const accounts = [{ accountId }]
    const [known] = await simpleDb.accountValue.getAllNetworkAccountsValue({ accounts })
    if (!known) return
  }
  await simpleDb.accountValue.updateAllNetworkAccountValue({ ...record, updateAll })
}

export async function updateAccountValue({
  backgroundApi: { simpleDb },
  ...record
}: Background & AccountValue): Promise<void> {
  await simpleDb.accountValue.updateAccountValue(record)
}

/** One network is only a part of what an account holds: its amount counts when it is more than what is known. */
export async function updateAccountValueForSingleNetwork({
  backgroundApi: { serviceAccountProfile, simpleDb },
  ...record
}: Background & AccountValue): Promise<void> {
  const { accountId, value, currency } = record
  const [known] = await simpleDb.accountValue.getAccountsValue({ accounts: [{ accountId }] })
  if (!known) return
  // Amounts in two currencies can't be compared as numbers. If either currency is missing, the
  // comparison goes ahead.
  if (known.currency && currency && known.currency !== currency) return
  // Equal amounts are not written again: with '10' known, '10' ends here and '10.5' goes on.
  if (known.value && value && !toDecimal(value).gt(toDecimal(known.value))) return
  await serviceAccountProfile.updateAccountValue(record)
}
