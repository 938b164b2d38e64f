import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { PreCheckBeforeSendingCancelError } from '@shared/errors'
import { refuseIfLeft } from '@shared/errors/refuseIfLeft'
import type { FeeDoubt } from '@shared/types/feeDoubt'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

/** Checks of a transaction right before it is signed. */
export class ServiceTransaction extends ServiceBase {
  /** Throws to stop the send. */
  @backgroundMethod()
  async verifyTransaction({
    networkId,
    accountId,
    verifyTxTasks,
    verifyTxFeeInfoParams,
    encodedTx,
    isWanted = () => true,
  }: {
    networkId: string
    accountId: string
    verifyTxTasks: 'feeInfo'[]
    verifyTxFeeInfoParams: {
      /** In coins. */
      feeAmount: string
      feeTokenSymbol: string
      /** The user is asked about a fee that is far too high. */
      doubleConfirm: boolean
    }
    encodedTx: unknown
    /** Whether whoever confirmed it still has it before them. */
    isWanted?: () => boolean
  }): Promise<void> {
    const { feeAmount, feeTokenSymbol, doubleConfirm } = verifyTxFeeInfoParams
    if (!verifyTxTasks.includes('feeInfo') || !doubleConfirm) return
    const { serviceAccount, serviceSend } = this.backgroundApi
    const accountAddress = await serviceAccount.getAccountAddressForApi({ accountId, networkId })
    const feeFacts = { networkId, accountAddress, feeAmount, feeTokenSymbol, encodedTx }
    const doubt = await serviceSend.preCheckIsFeeInfoOverflow(feeFacts)
    if (!doubt) return
    refuseIfLeft(isWanted)
    await this.askAboutFee(doubt)
  }

  /** Who declines gives no reason. */
  private async askAboutFee(doubt: FeeDoubt): Promise<void> {
    const { servicePromise } = this.backgroundApi
    await new Promise<unknown>((resolve, reject) => {
      const promiseId = servicePromise.createCallback({
        resolve,
        reject: () => reject(new PreCheckBeforeSendingCancelError()),
      })
      appEventBus.emit(EAppEventBusNames.doubleConfirmTxFeeInfo, { promiseId, doubt })
    })
  }
}
