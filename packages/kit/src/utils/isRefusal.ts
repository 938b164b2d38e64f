import { isCancelledOnDevice } from '@kit/utils/isCancelledOnDevice'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { ETranslations } from '@shared/locale/ETranslations'

/** The user closed a question, or rejected on the device, and needn't be told. */
export const isRefusal = (error: unknown): boolean =>
  readErrorFields(error).key === ETranslations.global_cancel || isCancelledOnDevice(error)
