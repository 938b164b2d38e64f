/*
 * Asks two readers at once what a message means: the wallet server and the app's own reading of
 * typed data. The server's display passes a shape check, then correctTimes, then a step for one
 * swap provider. Where the app has a reading, its title and components lead and the server's may
 * follow; otherwise the server's answer stands alone.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ESwapProvider } from '@shared/enums/swap'
import { EParseTxComponentRole, EParseTxComponentType } from '@shared/enums/txDisplay'
import { readFields } from '@shared/helpers/readFields'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TxDisplay } from '@shared/types/txDisplay'
import { correctTimes } from './correctTimes'
import { describeTypedData } from './describeTypedData'
import { listBeneath } from './listBeneath'
import { readTxDisplay } from './readTxDisplay'

type ParsedMessage = {
  display?: TxDisplay
  /** The display says all that matters of it. */
  isRead?: boolean
}

const readJson = (text: string): unknown => {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/**
 * What a message means: what the wallet reads in it, and beneath that, or alone, what the wallet server tells. Null when
 * neither can.
 */
export async function parseMessage({
  backgroundApi: { callServer, serviceAccount },
  accountId,
  networkId,
  message,
  swapInfo,
  accountAddress,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  message: string
  swapInfo?: SwapTxInfo
  accountAddress?: string
}): Promise<ParsedMessage | null> {
  try {
    const owner = accountAddress || (await serviceAccount.getAccountAddressForApi({ accountId, networkId }))
    const data = readJson(message)
    // Each call has its own catch, since one rejection would fail the whole Promise.all and lose
    // the other answer too.
    const [parsed, read] = await Promise.all([
      callServer('parseSignature', { networkId, accountAddress: owner, data }, { accountId }).catch(
        () => null,
      ),
      describeTypedData({ networkId, owner, data }).catch(() => undefined),
    ])
    const display = readTxDisplay(parsed?.display)
    const corrected = display && correctTimes(display, (time) => checkGivesContract(data, time))
    const told = corrected && nameSwapReceiver({ display: corrected, swapInfo })
    if (!read) return parsed && { ...parsed, display: told }
    const { title, components: own } = read.display
    // The server's components join only when the app's reading is marked as known. Its alerts are
    // kept either way, its title is not.
    const beneath = told && read.isKnown ? listBeneath({ told: told.components, own, owner, networkId }) : []
    return {
      ...parsed,
      display: { title, components: [...own, ...beneath], alerts: told?.alerts ?? [] },
      isRead: read.isWhole,
    }
  } catch {
    return null
  }
}

/**
 * Searches nested objects and arrays to any depth and compares the leaves as numbers, so {
 * details: { expiration: "1700000000" } } matches 1700000000.
 */
const hasNumber = (data: unknown, number: number): boolean =>
  typeof data === 'object' && data !== null
    ? Object.values(data).some((part) => hasNumber(part, number))
    : Number(data) === number

function checkGivesContract(data: unknown, time: number): boolean {
  const { domain, message } = readFields(data)
  // A hex address converts to a number: a missing one gives NaN and the zero address 0, and both
  // fail the comparison. The time must also occur in the message itself.
  return Number(readFields(domain).verifyingContract) > 0 && hasNumber(message, time)
}

/** The message of this provider names a contract of its own in the place of who receives the tokens. */
function nameSwapReceiver({ display, swapInfo }: { display: TxDisplay; swapInfo?: SwapTxInfo }): TxDisplay {
  // Without a swap this returns too, so swapInfo is certain to be there below. The replaced
  // address loses its tags, which came with the old one.
  if (swapInfo?.swapBuildResData.result.info.provider !== ESwapProvider.Swap1inchFusion) return display
  return {
    ...display,
    components: display.components.map((component) =>
      component.type === EParseTxComponentType.Address &&
      component.role === EParseTxComponentRole.SwapReceiver
        ? { ...component, address: swapInfo.receivingAddress, tags: [] }
        : component,
    ),
  }
}
