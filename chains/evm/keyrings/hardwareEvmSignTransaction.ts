/*
 * Signs one EVM transaction on a hardware device. The encoded transaction is built first, so that
 * a transaction with missing parts fails before the device is called. Its numbers then go to the
 * device as hex quantities, and the signature that comes back is attached to the same built
 * transaction, not to the raw input.
 */
import { toQuantity } from 'ethers'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { SignedTx } from '@shared/types/signedTx'
import { convertDeviceResponse } from '../../base/hardware/convertDeviceResponse'
import type { HardwareSdk } from '../../base/types'
import { attachDeviceSignature } from './attachDeviceSignature'
import { buildDeviceTransaction } from './buildDeviceTransaction'

/**
 * Only null leaves a fee out. A fee of 0n is still sent, as "0x0".
 */
const writeFee = (fee: bigint | null) => (fee === null ? undefined : toQuantity(fee))

/** Has a hardware device sign. Fees and numbers that are missing are refused before it is asked. */
export async function hardwareEvmSignTransaction({
  sdk,
  path,
  chainId,
  encodedTx,
  signerAddress,
  deviceParams: { dbDevice, deviceCommonParams },
}: {
  sdk: HardwareSdk
  path: string
  chainId: string
  encodedTx: EvmEncodedTx
  signerAddress: string
  deviceParams: DeviceParams
}): Promise<SignedTx<EvmEncodedTx>> {
  const transaction = buildDeviceTransaction({ encodedTx, chainId })
  const { to, value, data, nonce, gasLimit, gasPrice, maxFeePerGas, maxPriorityFeePerGas } = transaction
  // Passed as a function, so that convertDeviceResponse is the one to start the call and sees how
  // it ends.
  const signature = await convertDeviceResponse(() =>
    sdk.evmSignTransaction(dbDevice.connectId, dbDevice.deviceId, {
      ...deviceCommonParams,
      path,
      transaction: {
        to: to ?? '',
        value: toQuantity(value),
        data,
        nonce: toQuantity(nonce),
        gasLimit: toQuantity(gasLimit),
        chainId: Number(chainId),
        gasPrice: writeFee(gasPrice),
        maxFeePerGas: writeFee(maxFeePerGas),
        maxPriorityFeePerGas: writeFee(maxPriorityFeePerGas),
        accessList: transaction.accessList ?? undefined,
      },
    }),
  )
  return attachDeviceSignature({ transaction, signature, signerAddress, encodedTx })
}
