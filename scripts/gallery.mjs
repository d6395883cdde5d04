import { installPackages } from './install.mjs';

installPackages();

const { createServer } = await import('vite');
const server = await createServer({
  configFile: 'vite.config.ts',
  root: 'src/gallery',
  server: { port: Number(process.env.PORT ?? 4180), fs: { allow: ['.'] } },
});
await server.listen();
server.printUrls();
