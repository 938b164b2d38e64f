import {
  ConfluxGetAddress,
  ConfluxSignMessage,
  ConfluxSignMessageCIP23,
  ConfluxSignTransaction,
} from './accountChains/conflux'
import { NearGetAddress } from './accountChains/near'
import { AllNetworkGetAddress, AllNetworkGetAddressByLoop } from './allNetworks/AllNetworkGetAddress'
import { BtcGetAddress } from './btc/BtcGetAddress'
import { BtcGetPublicKey } from './btc/BtcGetPublicKey'
import { BtcSignPsbt } from './btc/BtcSignPsbt'
import { BtcSignTransaction } from './btc/BtcSignTransaction'
import { BtcSignMessage, BtcVerifyMessage } from './btc/messages'
import { EvmGetAddress } from './evm/EvmGetAddress'
import { EvmSignTransaction } from './evm/EvmSignTransaction'
import { EvmSignTypedData } from './evm/EvmSignTypedData'
import { EvmSignMessage, EvmSignMessageEIP712, EvmVerifyMessage } from './evm/messages'
import { CipherKeyValue } from './keys/CipherKeyValue'

/** By the names under which they are called: each with the device and its wallet, then its parameters. */
export const chainMethods = {
  allNetworkGetAddress: AllNetworkGetAddress,
  allNetworkGetAddressByLoop: AllNetworkGetAddressByLoop,
  cipherKeyValue: CipherKeyValue,
  btcGetAddress: BtcGetAddress,
  btcGetPublicKey: BtcGetPublicKey,
  btcSignTransaction: BtcSignTransaction,
  btcSignPsbt: BtcSignPsbt,
  btcSignMessage: BtcSignMessage,
  btcVerifyMessage: BtcVerifyMessage,
  evmGetAddress: EvmGetAddress,
  evmSignTransaction: EvmSignTransaction,
  evmSignMessage: EvmSignMessage,
  evmSignMessageEIP712: EvmSignMessageEIP712,
  evmSignTypedData: EvmSignTypedData,
  evmVerifyMessage: EvmVerifyMessage,
  confluxGetAddress: ConfluxGetAddress,
  confluxSignMessage: ConfluxSignMessage,
  confluxSignMessageCIP23: ConfluxSignMessageCIP23,
  confluxSignTransaction: ConfluxSignTransaction,
  nearGetAddress: NearGetAddress,
}

/** Called with the device alone, then their parameters. */
export const deviceMethods = {}

/** Called with their parameters alone. */
export const generalMethods = {}
