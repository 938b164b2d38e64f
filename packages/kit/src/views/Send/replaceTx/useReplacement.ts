/*
 * Holds the state of a replacement: what was loaded, the fee the user edited, and whether a
 * transaction is being sent. The fee in use is the edited one or else the loaded one; totals and
 * shortfall are derived from it on each render, so they can't get out of step. Sending passes that
 * fee on, then leaves the page on success or when the pending transaction has ended first. Refs
 * carry what the running send has to know about the page after its waits.
 */
import { useRef, useState } from 'react'
import { Toast } from '@components/index'
import { selectFees } from '@kit/components/FeeEditor/selectFees'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { holdExitWhile } from '@kit/utils/holdExitWhile'
import { tellIfGoesOn } from '@kit/utils/tellIfGoesOn'
import { tellSent } from '@kit/utils/tellSent'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EFeeType } from '@shared/enums/fee'
import { generateUUID } from '@shared/helpers/generateUUID'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReplaceTxParams } from '@shared/routes'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { checkIsNeeded } from './checkIsNeeded'
import { checkIsSettled } from './checkIsSettled'
import { findShortfall } from './findShortfall'
import { loadReplacement } from './loadReplacement'
import { sendReplacement } from './sendReplacement'

/**
 * Makes selectFees take the custom fee instead of a level of the estimates. The fee editor is
 * opened with the same choice.
 */
export const customFee = { feeType: EFeeType.Custom, presetIndex: 0 }

/**
 * Works out the totals of a single fee by offering it both as the one level and as the custom fee.
 * No fee gives no totals.
 */
const totalsOf = (fee: FeeInfoUnit | undefined) =>
  fee && selectFees({ estimates: [{ levels: [fee] }], choice: customFee, customFee: fee })

/** The fees of both transactions, and the way to send the new one. */
export function useReplacement(params: ReplaceTxParams) {
  const { accountId, networkId, historyTx, replaceType, replaceEncodedTx: encodedTx, onSuccess } = params
  const replacedId = historyTx.id
  const navigation = useAppNavigation()
  // Undefined means that the loaded fee applies, which is also how a reset works. As it is kept
  // apart from what was loaded, loading again after a reconnect doesn't overwrite what the user
  // chose.
  const [editedFee, setEditedFee] = useState<FeeInfoUnit>()
  const [isSending, setIsSending] = useState(false)
  const [uuid] = useState(generateUUID)
  // A ref, since the send that is under way would see just the value from its own render if this
  // were state.
  const isOpen = useRef(true)
  // Blocks a second press at once. The state isSending takes effect with the next render, which is
  // too late for that, and serves the buttons.
  const isRunning = useRef(false)
  // A failed load becomes a result with hasFailed instead of a rejection, so the page can tell it
  // from a load that still runs. The check for dependent transactions has its own catch: it only
  // adds a warning, and its failure mustn't keep the fees from being shown.
  const { result: loaded, run } = usePromiseResult(
    () =>
      Promise.all([
        loadReplacement({
          accountId,
          networkId,
          encodedTx,
          replaceType,
          replacedId,
          chosenFee: historyTx.decodedTx.feeInfo,
        }),
        checkIsNeeded({ accountId, networkId, historyTx }).catch(() => false),
      ]).then(
        ([replacement, isNeeded]) => ({ replacement, isNeeded, hasFailed: false }),
        () => ({ replacement: undefined, isNeeded: false, hasFailed: true }),
      ),
    [accountId, networkId, encodedTx, replaceType, replacedId],
    { revalidateOnReconnect: true },
  )
  const { replacement, isNeeded = false, hasFailed = false } = loaded ?? {}
  const newFee = editedFee ?? replacement?.startingFee
  const newFees = totalsOf(newFee)
  const feeInfo = newFees?.feeInfos[0]
  // Undefined also stands for not loaded yet. Take a speed-up that sends 1 with a fee of 0.01 from
  // a balance of 1.001: it lacks 0.009. With a value of 0, the same fee is covered, so the user
  // can be told that cancelling is still possible.
  const findLack = (tx: typeof encodedTx) =>
    feeInfo && replacement && findShortfall({ encodedTx: tx, feeInfo, balance: replacement.balance })

  const send = async () => {
    if (!feeInfo || isRunning.current) return
    isRunning.current = true
    setIsSending(true)
    // Who left meanwhile has something else open.
    const leave = () => isOpen.current && navigation.popStack()
    await tryWithToast(async () => {
      try {
        // Gives nothing when the user declines the fee. The page then stays open, and the button
        // can be pressed again.
        const results = await holdExitWhile(() => sendReplacement({ ...params, feeInfo, uuid }))
        if (!results) return
        onSuccess?.(results)
        tellSent(results)
        leave()
      } catch (error) {
        // A failure may come from the pending transaction having been settled in the meantime.
        // Then there is nothing left to replace, so a plain message takes the place of the error
        // and the page closes. Otherwise the error goes on to the toast, and the page stays for
        // another try.
        if (!(await checkIsSettled(params))) throw error
        Toast.message({ title: appLocale.intl.formatMessage({ id: ETranslations.send_replace_too_late }) })
        leave()
      }
    })
    isRunning.current = false
    setIsSending(false)
  }
  return {
    replacement,
    /** Others that wait may fail without the pending one. */
    isNeeded,
    hasFailed,
    // Wrapped so that the arguments of a press handler don't reach run.
    reload: () => run(),
    replacedFees: totalsOf(replacement?.replacedFee),
    newFee,
    newFees,
    isEdited: editedFee !== undefined,
    setEditedFee,
    shortfall: findLack(encodedTx),
    /** Of all that was sent, a cancellation takes no more than its fee. */
    canCancel: findLack({ ...encodedTx, value: '0x0' }) === undefined,
    isSending,
    send,
    // Doesn't stop a running send. It marks the page as left, which keeps the send from popping
    // the stack later, and has the user told if the send goes on.
    close: () => {
      isOpen.current = false
      if (isRunning.current) void tellIfGoesOn(() => !isRunning.current)
    },
  }
}
