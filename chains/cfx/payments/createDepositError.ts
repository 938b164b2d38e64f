import { InvalidTransferValue } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'

/** The network keeps coins for what an account has it store, and gives them back with the room. */
export const createDepositError = ({
  amount,
  unit,
}: {
  amount: string
  unit: string
}): InvalidTransferValue =>
  new InvalidTransferValue({
    key: ETranslations.send_storage_deposit_missing,
    info: { amount: formatWholeAmount(amount), unit },
  })
