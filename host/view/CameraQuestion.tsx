/** The phone's own question, when a game starts the camera for the first time. */
export const CameraQuestion = ({ answer }: { answer: (yes: boolean) => void }) => (
  <div class="question">
    <div class="dialog" role="dialog" aria-label="Camera">
      <h2>Use the camera?</h2>
      <p>The game would like to show what the camera sees.</p>
      <div class="answers">
        <button onClick={() => answer(false)}>Don’t allow</button>
        <button class="main" onClick={() => answer(true)}>Allow</button>
      </div>
    </div>
  </div>
);
