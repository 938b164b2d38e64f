import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { SelectedAccount } from '@shared/types/selectedAccount'

type Scene = { sceneName: EAccountSelectorSceneName; sceneUrl?: string }

function buildAccountSelectorSceneId({ sceneName, sceneUrl }: Scene): string {
  return sceneUrl ? `${sceneName}--${sceneUrl}` : sceneName
}

function isEqualAccountSelectorScene({
  scene1,
  scene2,
}: {
  scene1: Scene & { num: number }
  scene2: Scene & { num: number }
}): boolean {
  return (
    scene1.num === scene2.num && buildAccountSelectorSceneId(scene1) === buildAccountSelectorSceneId(scene2)
  )
}

/** Takes over which wallet and account are chosen; the network and the address type stay, where there are any. */
function buildMergedSelectedAccount({
  data,
  mergedByData,
}: {
  data: SelectedAccount | undefined
  mergedByData: SelectedAccount
}): SelectedAccount | undefined {
  if (!mergedByData.walletId) return undefined
  return {
    ...mergedByData,
    networkId: data?.networkId ?? mergedByData.networkId,
    deriveType: data?.deriveType ?? mergedByData.deriveType,
  }
}

/** A site keeps the address type that it was connected with. */
function isSceneUseGlobalDeriveType({ sceneName }: Pick<Scene, 'sceneName'>): boolean {
  return sceneName !== EAccountSelectorSceneName.discover
}

/** Picking somebody's address must not change the address type that the user has chosen for the wallet. */
function isSceneAutoSaveToGlobalDeriveType({ sceneName }: Pick<Scene, 'sceneName'>): boolean {
  return isSceneUseGlobalDeriveType({ sceneName }) && sceneName !== EAccountSelectorSceneName.addressInput
}

function buildGlobalDeriveTypesMapKey({ networkId }: { networkId: string }): string {
  return networkId
}

export const accountSelectorUtils = {
  buildAccountSelectorSceneId,
  isEqualAccountSelectorScene,
  buildMergedSelectedAccount,
  isSceneUseGlobalDeriveType,
  isSceneAutoSaveToGlobalDeriveType,
  buildGlobalDeriveTypesMapKey,
}
