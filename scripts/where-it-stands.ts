import type { Reporter } from 'vitest/node';

/** When the tests are ended because they stand still, it says at which ones. Others tell only of the finished ones. */
export function whereItStands(): Reporter {
  const atWork = new Map<string, string>();
  return {
    onInit() {
      process.once('SIGTERM', () => {
        const places = Array.from(atWork, ([file, test]) => `\n  ${file} ${test}`);
        console.error(`\nStill at work:${places.join('')}`);
        process.exit(1);
      });
    },
    onTestModuleStart: ({ relativeModuleId }) => void atWork.set(relativeModuleId, ''),
    onTestCaseReady: ({ module, fullName }) => void atWork.set(module.relativeModuleId, fullName),
    onTestModuleEnd: ({ relativeModuleId }) => void atWork.delete(relativeModuleId),
  };
}
