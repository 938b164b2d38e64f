import { useRoute, type ParamListBase, type RouteProp } from '@react-navigation/native'

/** The page's route: `useAppRoute<ModalSendParamList, EModalSendRoutes.SendConfirm>().params`. */
export const useAppRoute = <
  Pages extends ParamListBase = ParamListBase,
  Name extends keyof Pages = keyof Pages,
>() => useRoute<RouteProp<Pages, Name>>()
