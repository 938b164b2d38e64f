/*
 * Turns an action record from the server into the control that performs it. `BasicEarnActionIcon`
 * switches on the record's type and picks a component, so each kind runs only its own hooks. The
 * claim, identity check and signing kinds keep their own `loading` state and pass it with
 * `onPress` to `ActionButton`, while the claim itself is done by `useHandleClaimAction`. These
 * three and the portfolio link accept a `trigger` that draws the control in place of the usual
 * button; popup, link and history don't use it.
 */
import { memo, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Icon, IconButton, isIconName, Popover, Toast, XStack } from '@components/index'
import { isCancelledByUser } from '@kit/utils/isCancelledByUser'
import { LISTA_URL } from '@shared/constants/buildSettings'
import { EClaimType } from '@shared/enums/earn'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalStakingRoutes } from '@shared/routes'
import type { EarnActionRecord } from '@shared/types/earnText'
import { useEarnSignMessage } from '../../hooks/useEarnSignMessage'
import { useHandleClaimAction } from '../../hooks/useHandleClaimAction'
import { useOpenStakingPage } from '../../hooks/useOpenStakingPage'
import { EarnText } from '../EarnText'
import { ActionButton, type ActionTrigger } from './ActionButton'
import { ActionPopupContent } from './ActionPopupContent'
import type { EarnActionContext } from './earnActionContext'
import { readActionLabel } from './readActionLabel'
import { showClaimWithKycDialog } from './showClaimWithKycDialog'

type EarnActionIconProps = EarnActionContext & {
  /**
   * May be undefined, so callers can pass on an optional button as it is; nothing is drawn then.
   */
  actionIcon: EarnActionRecord | undefined
  /** What the row is about. */
  title?: string
  /**
   * Without this handler the history control is still drawn, but pressing it does nothing.
   */
  onHistory?: (params: { filterType: string }) => void
  trigger?: ActionTrigger
}

/**
 * For the components behind the switch, where the record is known to exist. The switch passes
 * `actionIcon` again after the spread so that the narrowed type replaces the optional one.
 */
type ActionProps = EarnActionIconProps & { actionIcon: EarnActionRecord }

const BasicPortfolioActionIcon = memo(({ actionIcon, protocolInfo, tokenInfo, trigger }: ActionProps) => {
  const openPage = useOpenStakingPage()
  const disabled = actionIcon.disabled ?? false
  // Missing parts of the position become empty strings, so the page is opened even without
  // `protocolInfo` or `tokenInfo`.
  const onPress = () =>
    openPage(EModalStakingRoutes.PortfolioDetails, {
      accountId: protocolInfo?.earnAccount?.accountId ?? '',
      networkId: tokenInfo?.networkId ?? '',
      symbol: protocolInfo?.symbol ?? '',
      provider: protocolInfo?.provider ?? '',
    })
  // `loading` is fixed at false because opening a page leaves nothing to wait for here.
  if (trigger) return trigger({ onPress, loading: false, disabled })
  return (
    <Button
      variant="tertiary"
      size="small"
      iconAfter="ChevronRightOutline"
      mr="$-2.5"
      disabled={disabled}
      onPress={onPress}
    >
      {readActionLabel(actionIcon)}
    </Button>
  )
})

/**
 * The rest of the props goes to the claim hook as its context, which is how the row's own `token`
 * and `price` get there.
 */
const BasicClaimActionIcon = memo(({ actionIcon, trigger, ...context }: ActionProps) => {
  const [loading, setLoading] = useState(false)
  const claim = useHandleClaimAction(context)
  const { protocolInfo } = context
  // The hook is given `setLoading` and decides when the button is busy; nothing in this component
  // resets it.
  const onPress = () => claim({ actionIcon, setLoading })
  return <ActionButton {...{ actionIcon, protocolInfo, trigger, loading, onPress }} />
})

/** The server knows whether the provider has checked who the user is: then it offers a plain claim. */
const BasicClaimWithKycActionIcon = memo((props: ActionProps) => {
  const { actionIcon, trigger, protocolInfo, tokenInfo } = props
  const [loading, setLoading] = useState(false)
  const claim = useHandleClaimAction({ protocolInfo, tokenInfo })

  // Asks the server again for the product's current buttons, since the record on the page may be
  // out of date. Without a position or token info there is nothing to ask for, and undefined makes
  // the caller fall back on the record it already has.
  const findButton = async () => {
    if (!protocolInfo || !tokenInfo) return undefined
    const { networkId, indexedAccountId } = tokenInfo
    const { earnAccount, symbol, provider, vault } = protocolInfo
    const accountId = earnAccount?.accountId ?? ''
    const product = { accountId, networkId, indexedAccountId, symbol, provider, vault }
    const { portfolios } = await backgroundApiProxy.serviceStaking.getProtocolDetailsV2(product)
    // The buttons of all positions go into one list, and positions without buttons add nothing.
    const buttons = portfolios?.items.flatMap((item) => item.buttons ?? []) ?? []
    const find = (wanted: EClaimType) => buttons.find(({ type }) => type === wanted)
    // The identity check outranks a plain claim whatever their order: `claim` followed by
    // `claimWithKyc` still gives the latter. Only when no check is left does the plain claim win.
    return find(EClaimType.ClaimWithKyc) ?? find(EClaimType.Claim)
  }
  const onPress = async () => {
    setLoading(true)
    // A failed request counts as no button found, so the user gets the dialog with the row's own
    // data instead of an error.
    const fresh = await findButton().catch(() => undefined)
    // Returns with `loading` still on, because `claim` takes over `setLoading` from here. The
    // fresh record is passed since the row's own is still of the identity check type.
    if (fresh?.type === EClaimType.Claim) return claim({ actionIcon: fresh, setLoading })
    setLoading(false)
    return showClaimWithKycDialog({ actionData: fresh ?? actionIcon })
  }
  return <ActionButton {...{ actionIcon, protocolInfo, trigger, loading, onPress }} />
})

const BasicListaCheckActionIcon = memo(({ actionIcon, trigger, protocolInfo, token }: ActionProps) => {
  const [loading, setLoading] = useState(false)
  const signMessage = useEarnSignMessage()
  const onPress = async () => {
    // Leaves before `loading` is set, so a press without a position can't leave the button busy.
    if (!protocolInfo) return
    const { accountId = '', networkId = '' } = protocolInfo.earnAccount ?? {}
    setLoading(true)
    try {
      const answer = await signMessage({
        accountId,
        networkId,
        provider: protocolInfo.provider,
        symbol: token?.symbol ?? '',
        request: { origin: LISTA_URL, scope: 'ethereum' },
      })
      // The success message is the server's own; an answer without one ends quietly.
      if (answer?.toast) Toast.success({ title: answer.toast.text.text })
    } catch (error) {
      // Closing the signing request is the user's choice and shows no error. Other failures go to
      // the toast helper.
      if (!isCancelledByUser(error)) errorToastHelpers.toastIfError(error)
    } finally {
      // Runs after success, failure and cancelling alike, so the button is freed each time.
      setLoading(false)
    }
  }
  return <ActionButton {...{ actionIcon, protocolInfo, trigger, loading, onPress }} />
})

function PopupAction({ actionIcon, title = '' }: ActionProps) {
  const { formatMessage } = useIntl()
  // The icon is the face of the trigger and is split off; what remains is exactly what
  // `ActionPopupContent` takes. A record without data or without an icon has nothing to press, so
  // nothing is drawn.
  const { icon, ...content } = actionIcon.data ?? {}
  if (!icon) return null
  return (
    <Popover
      title={title}
      placement="bottom-start"
      floatingPanelProps={{ width: 360 }}
      renderTrigger={
        <IconButton
          icon={isIconName(icon.icon) ? icon.icon : 'InfoCircleOutline'}
          title={title || formatMessage({ id: ETranslations.global_info })}
          variant="tertiary"
          size="small"
          mr="$-1.5"
          iconColor="$iconSubdued"
        />
      }
      renderContent={<ActionPopupContent {...content} />}
    />
  )
}

function BasicEarnActionIcon(props: EarnActionIconProps) {
  const { formatMessage } = useIntl()
  const { actionIcon, title, onHistory } = props
  switch (actionIcon?.type) {
    case EClaimType.Claim:
    case EClaimType.ClaimOrder:
    case EClaimType.ClaimAirdrop:
      return <BasicClaimActionIcon {...props} actionIcon={actionIcon} />
    case EClaimType.ClaimWithKyc:
      return <BasicClaimWithKycActionIcon {...props} actionIcon={actionIcon} />
    case 'listaCheck':
      return <BasicListaCheckActionIcon {...props} actionIcon={actionIcon} />
    case 'portfolio':
      return <BasicPortfolioActionIcon {...props} actionIcon={actionIcon} />
    case 'popup':
      return <PopupAction {...props} actionIcon={actionIcon} />
    case 'link': {
      // The button is drawn even when the link is missing; the press handler checks for it before
      // opening anything.
      const link = actionIcon.data?.link
      return (
        <IconButton
          icon="OpenOutline"
          title={readActionLabel(actionIcon) || title || formatMessage({ id: ETranslations.global_info })}
          variant="tertiary"
          size="small"
          mr="$-1.5"
          disabled={actionIcon.disabled}
          onPress={() => link && openUrlExternal(link)}
        />
      )
    }
    case 'history':
      return (
        <XStack
          role="button"
          alignItems="center"
          gap="$0.5"
          hitSlop={12}
          disabled={actionIcon.disabled}
          onPress={() => onHistory?.({ filterType: 'rebate' })}
        >
          <EarnText text={{ text: readActionLabel(actionIcon) }} size="$bodyMd" color="$textSubdued" />
          <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" />
        </XStack>
      )
    // Covers both a missing record and a type this switch doesn't know, so a new type from the
    // server shows nothing instead of a broken control.
    default:
      return null
  }
}

/** What the server lets the user do about a row. */
export const EarnActionIcon = memo(BasicEarnActionIcon)
