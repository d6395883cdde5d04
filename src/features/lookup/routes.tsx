import { lazyScreen } from '../../core/router/lazy-screen';

export const lookupRoutes = {
  '/ocr': lazyScreen(
    async () => (await import('./camera/camera-lookup-screen')).CameraLookupScreen,
  ),
};
