/** Plays a recording, one at a time. */
export class PronunciationPlayer {
  private readonly audio = new Audio();

  /** Ends with the recording, or when it is stopped. False where it cannot be played. */
  play(source: string, rate: number, stopped: AbortSignal): Promise<boolean> {
    const { audio } = this;
    audio.src = source;
    audio.playbackRate = rate;
    return new Promise((resolve) => {
      audio.onpause = () => resolve(true); // also at its end
      audio.onerror = () => resolve(false);
      stopped.onabort = () => audio.pause();
      audio.play().catch(() => resolve(false));
    });
  }

  set volume(volume: number) {
    this.audio.volume = volume;
  }
}
