/*
 * Draws the records of a transaction in the order they come, each by the component for its kind.
 * The list gives every record the same context, except for the sender, which goes to the first
 * address alone. Each record has an error boundary of its own, so one that fails to render turns
 * into text and leaves the others standing. Kinds without a case end as the same sort of text, so
 * that nothing to be signed is silently left out.
 */
import type { ReactNode } from 'react'
import { Divider, YStack } from '@components/index'
import { ErrorBoundaryBase } from '@kit/components/ErrorBoundary/ErrorBoundaryBase'
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import type { TxDisplayComponent } from '@shared/types/txDisplay'
import type { TokenApproveInfo } from '@shared/types/unsignedTxUpdates'
import { Address } from './Address'
import { Assets } from './Assets'
import { DateTime } from './DateTime'
import { Default } from './Default'
import { describeUnknownComponent } from './describeUnknownComponent'
import { Network } from './Network'
import { Sender } from './Sender'
import { Simulation } from './Simulation'

/**
 * What all records share; each kind takes from it what it needs.
 */
type DetailContext = {
  /**
   * Where a record names no network of its own, this one counts.
   */
  networkId: string
  /** It signs. */
  accountId: string
  /** The address of the account that signs, which comes first. */
  sender?: string
  /** What is really sent of a whole balance, in place of what the record says. */
  nativeAmount?: string
  /**
   * Without it, approvals are shown but can't be changed.
   */
  onEditApproval?: (approval: TokenApproveInfo) => unknown
}

function Detail({ component, ...context }: DetailContext & { component: TxDisplayComponent }) {
  const { networkId, accountId, sender, nativeAmount, onEditApproval } = context
  // Undefined rather than an object with an undefined amount: once spread, that would wipe out the
  // amount of the record.
  const asset = nativeAmount === undefined ? undefined : { amount: nativeAmount }
  switch (component.type) {
    case EParseTxComponentType.Network:
      return <Network component={component} />
    case EParseTxComponentType.Address:
      // Compared by the rules of the network, since two spellings of one address may differ in
      // case. Without a sender, each address is drawn in full by Address.
      return sender && isSameAddress({ networkId, address: component.address, other: sender }) ? (
        <Sender component={component} networkId={networkId} accountId={accountId} />
      ) : (
        <Address component={component} networkId={networkId} accountId={accountId} />
      )
    case EParseTxComponentType.Assets:
      return <Assets component={component} {...asset} />
    case EParseTxComponentType.Token:
      return <Assets.Token component={component} {...asset} />
    case EParseTxComponentType.NFT:
      // The native amount is of a coin, so an NFT keeps its own.
      return <Assets.NFT component={component} />
    case EParseTxComponentType.InternalAssets:
      // This kind gets its network filled in here, because its component has no other source for
      // it.
      return (
        <Assets.InternalAssets
          component={{ ...component, networkId: component.networkId ?? networkId }}
          {...asset}
        />
      )
    case EParseTxComponentType.Approve:
      return <Assets.TokenApproval component={component} onEdit={onEditApproval} />
    case EParseTxComponentType.Divider:
      return <Divider />
    case EParseTxComponentType.DateTime:
      return <DateTime component={component} />
    case EParseTxComponentType.Simulation:
      return <Simulation component={component} />
    case EParseTxComponentType.Default:
      return <Default component={component} />
    default:
      return <Default component={describeUnknownComponent(component)} />
  }
}

/** A record that can't be drawn as its kind is shown as it came. */
class DetailOrText extends ErrorBoundaryBase<
  DetailContext & { component: TxDisplayComponent; children?: ReactNode }
> {
  /**
   * The failed record is described from its props, without going through Detail again.
   */
  override render() {
    const { component } = this.props
    return this.state.error === undefined ? (
      <Detail {...this.props} />
    ) : (
      <Default component={describeUnknownComponent(component)} />
    )
  }
}

/**
 * Finds the one address that may be drawn as the sender. With a network, address A, a token and A
 * again, the first match is index 1: only that one is given the sender, and the A at index 3 is
 * drawn as a recipient. Without any address the index is -1, which fits no record.
 */
const isAddress = ({ type }: TxDisplayComponent) => type === EParseTxComponentType.Address

/** All that the user is to know of what will be signed, from top to bottom. */
export const SignatureConfirmDetails = ({
  displayComponents,
  sender,
  ...context
}: DetailContext & { displayComponents: TxDisplayComponent[] }) => (
  <YStack gap="$4">
    {displayComponents.map((component, index) => (
      <DetailOrText
        key={`${index} ${component.type}`}
        component={component}
        // Whoever pays to the account itself sees the recipient whole, too.
        sender={index === displayComponents.findIndex(isAddress) ? sender : undefined}
        {...context}
      />
    ))}
  </YStack>
)
